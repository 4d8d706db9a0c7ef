using System.Reflection;
using System.Runtime.Loader;

namespace Zelk.Game.Tests.Together;

/// <summary>The whole game a second time in one process: its code is loaded anew, so that the two share nothing that is static.</summary>
internal sealed class GameCopy() : AssemblyLoadContext("second game")
{
    /// <returns>The copy's own <see cref="Person"/>, whose type is another than this one's.</returns>
    public dynamic MakePerson(string folder, string server, Func<long> clock, List<string> log) =>
        Activator.CreateInstance(LoadFromAssemblyPath(typeof(Person).Assembly.Location).GetType(typeof(Person).FullName!)!, folder, server, clock, log)!;

    protected override Assembly? Load(AssemblyName name)
    {
        var file = Path.Combine(AppContext.BaseDirectory, name.Name + ".dll");
        return name.Name!.StartsWith("Zelk.") && File.Exists(file) ? LoadFromAssemblyPath(file) : null;
    }
}
