using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Somebody's place in a ranking.</summary>
/// <param name="rankID">The ranking.</param>
/// <param name="rankInfo">None for a player who stands nowhere in it.</param>
public sealed class RankItemData(int rankID, RankInfo? rankInfo)
{
    public readonly int rankID = rankID;
    public readonly RankInfo? rankInfo = rankInfo;

    /// <summary>What was reached, in the words of the ranking.</summary>
    public string RankValueText => rankID switch
    {
        < RankType.Mow => TextSystem.Format(1280012, Chapter?.StageID ?? 0, Chapter?.SubStageID ?? 0),
        RankType.Mow => TableDataSystem.GetSingleMowChapterTableData(Score) is { } night ? TextSystem.GetText(night.NameTextID) : "",
        RankType.UserLevel => TextSystem.Format(1280025, Score),
        RankType.Cup => $"<sprite=Z_Icon_Inter_JiangBei> {Score}",
        _ => "",
    };

    private int Score => rankInfo?.Order.Score ?? 0;

    private MainStageChapterTableData? Chapter => field ??= TableDataSystem.GetAllMainStageChapterTableData().FirstOrDefault(row => row.ChapterID == Score);
}
