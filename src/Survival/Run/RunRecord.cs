using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Platform;

namespace GameFramework;

/// <summary>What the run under way has brought, kept beside the game until the server has counted it. Each player has their own.</summary>
internal static class RunRecord
{
    private static string Key => UserInfoModel.GetPlayerKey("SurvivalRun");

    public static void Keep(MowBattleEndReq report) => Preferences.Set(Key, report.ToByteString().ToBase64());

    public static void Forget() => Preferences.Delete(Key);

    /// <returns>None when the server has counted everything.</returns>
    public static MowBattleEndReq? Find()
    {
        try
        {
            return Preferences.GetText(Key) is { } text ? MowBattleEndReq.Parser.ParseFrom(ByteString.FromBase64(text)) : null;
        }
        catch (Exception exception) when (exception is FormatException or InvalidProtocolBufferException)
        {
            Forget();
            return null;
        }
    }
}
