/*
 * Keeps the heroes a player owns in the HeroInfoNotify state and answers requests to choose,
 * unlock and improve them. Heroes arrive in three ways: free ones in Prepare, those tied to stage
 * progress through GiveMet, and the rest by payment in Unlock. All of them pass through Give,
 * which keeps each id in the list once. Levels and stars are read from growth tables that the
 * hero's own row points to, and each improvement is paid for before the hero changes.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;
using HeroUnlockType = Zelk.Tables.HeroUnlockType;

namespace Zelk.Server.Features.Heroes;

/// <summary>The heroes that a player owns: unlocking, levels and stars.</summary>
internal sealed class HeroFeature : Feature
{
    public override void Prepare(Player player)
    {
        foreach (var row in TableDataSystem.GetAllHero_Hero())
            if (row.UnlockType == HeroUnlockType.eFree)
                Give(player, row.ID);
        // Heroes tied to stages are checked here as well as in Hear, so one whose stage was
        // already reached, such as after a change of the table, still joins.
        GiveMet(player);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<HeroInfoNotify>()];

    /// <summary>Some heroes join whoever has come far enough.</summary>
    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // Tests the condition first, so the hero table is searched on stage reports alone. The
        // whole list is sent, and just when somebody joined.
        if (type == ConditionType.NormalChapterSubStage1053 && GiveMet(player))
            player.Push(player.State<HeroInfoNotify>());
    }

    [Answers(GameProtocolNumber.CmdHeroChangeReq)]
    public static Answer Change(Player player, HeroChangeReq request)
    {
        if (Find(player, request.Id) == null)
            return ErrorCode.HeroNoGet;
        player.State<HeroInfoNotify>().CurHeroId = request.Id;
        return Answer.With(new HeroChangeResp { Result = true });
    }

    [Answers(GameProtocolNumber.CmdHeroLvUpReq, ModuleName.HeroUpgrade)]
    public static Answer LevelUp(Player player, HeroLvUpReq request)
    {
        if (Find(player, request.Id) is not { } hero)
            return ErrorCode.HeroNoGet;
        var levels = TableDataSystem.GetAllHero_Grow().Where(row => row.Type == Row(hero).GrowID).ToList();
        // Relies on the rows of a growth type standing in ascending order, since the last one is
        // taken as the highest level. Find comes first, so an empty list ends here before
        // levels[^1] could throw.
        if (levels.Find(row => row.Level == hero.Lv) is not { } level || hero.Lv >= levels[^1].Level)
            return ErrorCode.HeroLvHasMax;
        // A hero cannot outgrow the player: at player level 10, a hero of level 10 has to wait.
        if (hero.Lv >= player.Profile.Level)
            return ErrorCode.HeroLvPassUserLv;
        // The price stands in the row of the level being left, not of the one being reached.
        if (!player.TryPay(out var shortage, level.CostProp, ((int)Currency.Gold, level.CostCoin)))
            return shortage;
        hero.Lv++;
        player.Report(ConditionType.HeroLvUp1005, hero.Id);
        return Answer.With(new HeroLvUpResp { Id = hero.Id, Level = hero.Lv });
    }

    /// <summary>Makes a step towards the next star, or reaches it once the steps are made.</summary>
    [Answers(GameProtocolNumber.CmdHeroStarLvUpReq, ModuleName.HeroUpStar)]
    public static Answer StarUp(Player player, HeroStarLvUpReq request)
    {
        if (Find(player, request.Id) is not { } hero)
            return ErrorCode.HeroNoGet;
        // The row of the next star holds both prices and the number of steps; without such a row
        // the hero is at the top.
        var star = TableDataSystem.GetAllHero_Upgrade()
            .FirstOrDefault(row => row.Group == Row(hero).StarID && row.Level == hero.StartLv + 1);
        if (star == null)
            return ErrorCode.HadMaxLv;
        // With UpTime 3, three requests each pay UpCost and raise the count to 3. The fourth finds
        // 3 >= 3, pays StarCost, adds the star and sets the count back to 0.
        var isReached = hero.StarLvUpCount >= star.UpTime;
        if (!player.TryPay(out var shortage, isReached ? star.StarCost : star.UpCost))
            return shortage;
        hero.StartLv += isReached ? 1 : 0;
        hero.StarLvUpCount = isReached ? 0 : hero.StarLvUpCount + 1;
        if (isReached)
            player.Report(ConditionType.HeroStarUpCount1073, hero.Id);
        return Answer.With(new HeroStarLvUpResp { Id = hero.Id, StarLv = hero.StartLv, StarLvUpCount = hero.StarLvUpCount });
    }

    [Answers(GameProtocolNumber.CmdHeroUnlockReq, ModuleName.Hero)]
    public static Answer Unlock(Player player, HeroUnlockReq request)
    {
        if (TableDataSystem.GetSingleHero_Hero(request.Id) is not { } row)
            return ErrorCode.HeroNoConfig;
        // Has to come before payment: Give would quietly return the known hero, and the price
        // would be lost.
        if (Find(player, row.ID) != null)
            return ErrorCode.HeroHadActive;
        Goods price;
        // UnlockCost is an amount of gold, of diamonds, or of the item named by ItemCost. Free and
        // stage heroes fall to the default and cannot be bought.
        switch (row.UnlockType)
        {
            case HeroUnlockType.eGold:
                price = ((int)Currency.Gold, row.UnlockCost);
                break;
            case HeroUnlockType.eDiamond:
                price = ((int)Currency.Diamond, row.UnlockCost);
                break;
            case HeroUnlockType.eCoin or HeroUnlockType.eHeroPiece:
                price = (row.ItemCost, row.UnlockCost);
                break;
            default:
                return ErrorCode.HeroNoOpen;
        }
        if (!player.TryPay(out var shortage, price))
            return shortage;
        return Answer.With(new HeroUnlockResp { Hero = Give(player, row.ID) });
    }

    /// <summary>
    /// Can be called again without harm: a hero already owned is returned as it is, with its level
    /// and stars.
    /// </summary>
    public static Hero Give(Player player, int id)
    {
        if (Find(player, id) is { } known)
            return known;
        var hero = new Hero { Id = id, Lv = 1 };
        player.State<HeroInfoNotify>().Hero.Add(hero);
        return hero;
    }

    /// <returns>Whether anybody is new.</returns>
    private static bool GiveMet(Player player)
    {
        var isNew = false;
        // For these heroes UnlockCost is the stage to be reached, not a price. Give returns a hero
        // in every case, so one newcomer sets isNew, and later rows leave it set.
        foreach (var row in TableDataSystem.GetAllHero_Hero())
            if (row.UnlockType == HeroUnlockType.eChapter && Find(player, row.ID) == null && StageFeature.IsReached(player, row.UnlockCost))
                isNew = Give(player, row.ID) != null;
        return isNew;
    }

    private static Hero? Find(Player player, int id) => player.State<HeroInfoNotify>().Hero.FirstOrDefault(hero => hero.Id == id);

    /// <summary>
    /// Expects a table row for each owned hero; the exclamation mark silences the compiler and
    /// checks nothing.
    /// </summary>
    private static Hero_Hero Row(Hero hero) => TableDataSystem.GetSingleHero_Hero(hero.Id)!;
}
