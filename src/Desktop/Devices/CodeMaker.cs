using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using GameFramework;
using Zelk.Desktop.Painting;
using Zelk.Frames;
using Zelk.Platform;
using Zelk.Server;
using Zelk.Tables;

namespace Zelk.Desktop.Devices;

/// <summary>
/// Has other threads compile the game's code before it is first run: compiled only then, it would hold up the start, the first fight and
/// each screen's first opening.
/// </summary>
internal static class CodeMaker
{
    private const string Start = "start", Play = "play";

    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Compiles what the last start ran, in that order, and notes what this one runs.</summary>
    public static void BeginStart()
    {
        try
        {
            AssemblyLoadContext.Default.SetProfileOptimizationRoot(Path.GetDirectoryName(DataFolder.File("code", Start))!);
            AssemblyLoadContext.Default.StartProfileOptimization(Start);
        }
        // The game itself tells the player what is wrong with the folder.
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
        }
    }

    /// <summary>Goes on with everything else while the player looks at the login, and in the lobby with what was played last.</summary>
    public static async Task GoOn()
    {
        await Wait.Until(static () => UISystem.IsOpen<LoginUI>());
        new Thread(MakeAll) { IsBackground = true, Name = "Code" }.Start();
        await Wait.Until(static () => UISystem.IsOpen<HomeUI>());
        await Wait.NextFrame();
        AssemblyLoadContext.Default.StartProfileOptimization(Play);
    }

    // The server takes in whoever signs in; new players go from there into a battle.
    private static void MakeAll()
    {
        foreach (var known in (Type[])[typeof(LocalServer), typeof(CorePainter), typeof(BattleManager), typeof(Engine), typeof(TableDataSystem), typeof(UISystem), typeof(UserInfoModel), typeof(LoginUI), typeof(DataManager)])
            foreach (var type in known.Assembly.GetTypes())
                Make(type);
    }

    private static void Make(Type type)
    {
        // What types a generic one will be used with isn't known before.
        if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate))) return;
        try
        {
            foreach (var method in type.GetMembers(Own).OfType<MethodBase>())
                if (!method.IsAbstract && !method.ContainsGenericParameters && (method.Attributes & MethodAttributes.PinvokeImpl) == 0)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        // What can't be compiled ahead is compiled when it is run, and fails only there if it is faulty.
        catch (Exception exception) when (exception is TypeLoadException or IOException or NotSupportedException)
        {
        }
    }
}
