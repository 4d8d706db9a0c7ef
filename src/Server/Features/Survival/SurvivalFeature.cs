using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Survival;

/// <summary>The chapters of the survival mode that a player may enter.</summary>
internal sealed class SurvivalFeature : Feature
{
    [Answers(GameProtocolNumber.CmdMowChapterReq)]
    public static Answer ShowChapters(Player player)
    {
        if (player.State<SurvivalState>().Chapters.Count == 0)
            OpenNext(player);
        return Answer.With(new MowChapterResp { PassChapterList = { player.State<SurvivalState>().Chapters } });
    }

    /// <returns>False when all are open.</returns>
    public static bool OpenNext(Player player)
    {
        var open = player.State<SurvivalState>().Chapters;
        var next = TableDataSystem.GetAllMowChapterTableData().FirstOrDefault(row => open.All(chapter => chapter.ChapterId != row.ID));
        if (next == null)
            return false;
        open.Add(new MowChapterData { ChapterId = next.ID });
        return true;
    }
}
