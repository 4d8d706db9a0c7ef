/*
 * Runs the content tasks found by reflection, lowest Order first, however the arguments order the
 * verbs. A task class needs a constructor without parameters. The exit code is 0 when all chosen
 * tasks succeed, 1 when one fails and 2 when no verb matches.
 */
using Zelk.Content;

var tasks = typeof(IContentTask).Assembly.GetTypes()
    .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IContentTask)))
    .Select(type => (IContentTask)Activator.CreateInstance(type)!)
    .OrderBy(task => task.Order)
    .ToList();

var chosen = args.Length == 0 ? tasks : tasks.Where(task => args.Contains(task.Verb)).ToList();
if (chosen.Count == 0)
{
    Console.WriteLine("Verbs, run in this order when none is named:");
    foreach (var task in tasks)
        Console.WriteLine($"  {task.Verb,-10} {task.Summary}");
    return 2;
}

var content = ContentFolder.Find();
if (args.SkipWhile(static word => word != "--shipped").ElementAtOrDefault(1) is { } shipped) content.Shipped = shipped;
var sound = true;
foreach (var task in chosen)
{
    Console.WriteLine($"{task.Verb}: {task.Summary}");
    // No short circuit: later tasks still run after one has failed.
    sound &= task.Run(content);
}
return sound ? 0 : 1;
