using GameFramework;
using Zelk.Desktop;
using Zelk.Desktop.Devices;
using Zelk.Desktop.Looking;
using Zelk.Platform;
using Zelk.Templates;

// Windows writes its own alphabet otherwise, and the log holds others too.
Console.OutputEncoding = System.Text.Encoding.UTF8;

// The system's proxy knows nothing of a server on this computer.
HttpClient.DefaultProxy = new OwnServerProxy(HttpClient.DefaultProxy);
LastWord.HasReader = !args.Any(static option => option is "--shot" or "--play" or "--frames");

try
{
    var options = LookOptions.Read(args);
    if (options.DataFolder is { } folder) DataFolder.Path = folder;
    if (options.Open == null) CodeMaker.BeginStart();
    new GameWindow(options).Run(() =>
    {
        AssetSystem.IgnoresUpdates = !LoginService.IsElsewhere;
        // Before the first scene, whose pictures are those of all later ones.
        AssetSystem.Initialize();
        if (options.Open is not { } name) return GameStart.Begin();
        Stage.Open(name);
        return null;
    });
    return 0;
}
// Developers only need to know what they have written.
catch (Exception exception) when (exception is LookException || exception is TemplateException && args.Contains("--open"))
{
    Console.Error.WriteLine(exception.Message);
    return 2;
}
catch (Exception exception)
{
    LastWord.Say(LastWord.Fault, exception.GetBaseException().Message, exception);
    return 1;
}
