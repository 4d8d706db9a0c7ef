using Zelk.Platform;

namespace GameFramework;

/// <summary>What the host tells the game. It must do so on the main thread.</summary>
public static partial class NativeCallHost
{
    public static void QuitApplication() => Application.Quit();

    public static void PlatformLoginSuccess(string platformID) => LoginModel.PlatformLoginSuccess(platformID);

    public static void PlatformLoginFailed(string error) => LoginModel.PlatformLoginFailed(error);

    public static void LogMessage(string message) => Debug.Log("android端发送日志：" + message);
}
