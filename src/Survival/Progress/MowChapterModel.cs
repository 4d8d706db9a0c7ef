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

    /// <summary>The last chapter of the first list is the one to play next. From then on the player's choice stands.</summary>
    internal static void Take(MowChapterResp reply)
    {
        // A run goes on in the chapter it began in.
        if (MowChapterDataDict.Count == 0 && !MowInGameModel.IsStartGame && reply.PassChapterList is [.., var last])
            MowManager.Data.MowChapterIdSelect.Value = last.ChapterId;
        foreach (var chapter in reply.PassChapterList)
            MowChapterDataDict[chapter.ChapterId] = chapter;
        Event_MowChapterRequestEnd.Raise();
    }
}
