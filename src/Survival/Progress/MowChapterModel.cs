using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The chapters that are open, with what the player reached in each.</summary>
public static class MowChapterModel
{
    static MowChapterModel() => Statics.Register(typeof(MowChapterModel), MowChapterDataDict.Clear, isOfAccount: true);

    /// <summary>The server's list of chapters has been taken.</summary>
    public static event Action? Event_MowChapterRequestEnd;

    public static Dictionary<int, MowChapterData> MowChapterDataDict { get; } = [];

    public static void OnMowChapterRequest() => NetworkSystem.Send(GameProtocolNumber.CmdMowChapterReq, null, static data =>
    {
        if (data.isSucceed) Take(data.Message<MowChapterResp>());
    });

    /// <returns>Null for a chapter that isn't open.</returns>
    public static MowChapterData? GetChapterData(int id) => MowChapterDataDict.GetValueOrDefault(id);

    public static bool IsChapterUnlocked(int id) => MowChapterDataDict.ContainsKey(id);

    public static void UnlockChapterData(int id) => MowChapterDataDict[id] = new MowChapterData { ChapterId = id };

    /// <summary>The last chapter of the list is the one that the player should play next.</summary>
    internal static void Take(MowChapterResp reply)
    {
        foreach (var chapter in reply.PassChapterList)
        {
            MowChapterDataDict[chapter.ChapterId] = chapter;
            // A run goes on in the chapter it began in.
            if (!MowInGameModel.IsStartGame) MowManager.Data.MowChapterIdSelect.Value = chapter.ChapterId;
        }
        Event_MowChapterRequestEnd.Raise();
    }
}
