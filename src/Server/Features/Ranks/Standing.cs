/*
 * Turns a player's progress into six scores beside their card, so that real players and neighbours
 * from the table can be sorted alike. The public Of methods start from a role id, from the player
 * at hand or from a neighbour's row. The first two meet in the private Of, which works out the
 * scores, while a row brings its own.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Items;
using Zelk.Server.Features.Profile;
using Zelk.Server.Features.Stages;
using Zelk.Server.Features.Survival;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Ranks;

/// <summary>What a player has reached in each ranking.</summary>
/// <param name="Card">Who it is.</param>
/// <param name="Scores">By ranking from 1 on; 0 stands nowhere.</param>
internal sealed record Standing(UserHeadShowInfo Card, int[] Scores)
{
    public const int MainStages = 3;
    public const int Rankings = 6;

    public long RoleId => Card.RoleId;

    /// <summary>
    /// Ranking 1 is at index 0; 0 or 7 would be out of range.
    /// </summary>
    public int this[int ranking] => Scores[ranking - 1];

    /// <summary>
    /// Null when the role has no profile to look at.
    /// </summary>
    public static Standing? Of(OtherPlayers others, long roleId) => others.Look<ProfileState>(roleId)?.Profile is { } profile
        ? Of(profile, others.Look<StageState>(roleId)!, others.Look<SurvivalState>(roleId)!, others.Look<ItemState>(roleId)!)
        : null;

    public static Standing Of(Player player) =>
        Of(player.Profile, player.State<StageState>(), player.State<SurvivalState>(), player.State<ItemState>());

    public static Standing Of(RankNeighbourTableData row) => new(
        new UserHeadShowInfo { RoleId = row.ID, Name = row.Name, Level = row.Level, HeadId = row.HeadID, HeadFrameId = row.FrameID, Power = row.Power }, row.Scores);

    private static Standing Of(UserBaseInfo profile, StageState stages, SurvivalState survival, ItemState items)
    {
        var scores = new int[Rankings];
        foreach (var position in stages.Stages)
            // Who is still in the first room has reached nothing yet.
            if (position.Mode is >= 1 and <= MainStages && position.MaxChapterId > 1)
                scores[position.Mode - 1] = position.MaxChapterId;
        // The highest chapter with a best time counts. Without one, DefaultIfEmpty supplies 0,
        // where Max alone would throw.
        scores[3] = survival.Chapters.Where(chapter => chapter.BestTime > 0).Select(chapter => chapter.ChapterId).DefaultIfEmpty().Max();
        scores[4] = profile.Level;
        // The cap at int.MaxValue keeps the cast from cutting a larger amount down to a wrong
        // number.
        scores[5] = (int)Math.Min(items.Items.GetValueOrDefault((int)Currency.Cup), int.MaxValue);
        return new Standing(profile.ToCard(), scores);
    }
}
