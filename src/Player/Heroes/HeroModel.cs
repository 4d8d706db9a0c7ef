using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's heroes: who is owned, who goes into battle, and how strong they make each other.</summary>
public static partial class HeroModel
{
    private static readonly Debug logger = new("英雄");
    private static readonly List<HeroGameData> heroGameDataList = [];

    static HeroModel() => Statics.Register(typeof(HeroModel), Clear, Connect, isOfAccount: true);

    /// <summary>After each change, last of all.</summary>
    public static event Action? Event_OnRefresh;

    public static event Action<HeroGameData>? Event_OnUpgradeRes;

    public static event Action<HeroGameData>? Event_OnUpStarRes;

    public static event Action? Event_OnChangeUseHero;

    /// <summary>Somebody joined the player, for a price or on the road.</summary>
    public static event Action<HeroGameData>? Event_OnHeroWon;

    /// <summary>Who goes into battle.</summary>
    public static HeroGameData? CurUseHeroGameData { get; private set; }

    /// <summary>Who the growth screens work on.</summary>
    public static HeroGameData? CurOperateHeroGameData { get; private set; }

    /// <summary>The hero in use, then the owned ones, the best first.</summary>
    public static IReadOnlyList<HeroGameData> HeroGameDataList => heroGameDataList;

    public static long BattlePower { get; private set; }

    /// <summary>Takes over what the server says at login. After a reconnection the screens go on with the same records.</summary>
    public static void Init(HeroInfoNotify heroInfo)
    {
        if (heroGameDataList.Count == 0)
            heroGameDataList.AddRange(TableDataSystem.GetAllHero_Hero().Select(static row => new HeroGameData(row)));
        if (heroGameDataList.Count == 0) return;
        var strangers = CurUseHeroGameData == null ? [] : heroGameDataList.FindAll(static hero => !hero.HadOwned);
        foreach (var hero in heroGameDataList)
            hero.Take(heroInfo.Hero.FirstOrDefault(entry => entry.Id == hero.ID));
        CurUseHeroGameData = GetHero(heroInfo.CurHeroId);
        if (CurUseHeroGameData == null)
        {
            logger.E("当前英雄ID错误: " + heroInfo.CurHeroId);
            CurUseHeroGameData = heroGameDataList[0];
        }
        CurOperateHeroGameData ??= CurUseHeroGameData;
        CalculateOwned();
        AddUpHeroInUse();
        Tell();
        foreach (var hero in strangers)
            if (hero.HadOwned) Event_OnHeroWon.Raise(hero);
    }

    public static HeroGameData? GetHero(int id) => heroGameDataList.Find(hero => hero.ID == id);

    public static void SetCurOperateHero(HeroGameData heroGameData) => CurOperateHeroGameData = heroGameData;

    /// <summary>The server took the hero into use.</summary>
    public static void SetCurUseHero(HeroGameData heroGameData)
    {
        CurUseHeroGameData = heroGameData;
        Event_OnChangeUseHero.Raise();
        RefreshBattlePower();
        Tell();
    }

    /// <summary>The answer to a level-up.</summary>
    public static void UpgradeHero(HeroGameData heroGameData, int level)
    {
        if (level != heroGameData.Level)
        {
            heroGameData.SetLevel(level);
            CalculateOwned();
            RefreshBattlePower();
        }
        Event_OnUpgradeRes.Raise(heroGameData);
        Tell();
    }

    /// <summary>The answer to a step towards a star, or to the star.</summary>
    public static void UpStarHero(HeroGameData heroGameData, int starLevel, int upStarCount)
    {
        heroGameData.SetStarLevel(starLevel, upStarCount);
        CalculateOwned();
        RefreshBattlePower();
        Event_OnUpStarRes.Raise(heroGameData);
        Tell();
    }

    /// <summary>The player has a new hero.</summary>
    public static void UnlockHero(Hero heroProto)
    {
        if (GetHero(heroProto.Id) is not { HadOwned: false } data) return;
        data.Take(heroProto);
        CalculateOwned();
        RefreshBattlePower();
        Tell();
        Event_OnHeroWon.Raise(data);
    }

    /// <summary>The VIP level, a portrait or a frame changed what heroes are worth.</summary>
    public static void RefreshHeroPower()
    {
        CalculateOwned();
        RefreshBattlePower();
        Tell();
    }

    /// <returns>The skills that the hero in use takes into battle, its own first.</returns>
    public static List<int> GetAllSkill()
    {
        if (CurUseHeroGameData is not { } hero) return [];
        var skills = new List<int> { hero.SkillID };
        foreach (var star in hero.GetAllUpgradeTableData())
            if (star.Level <= hero.StarLevel && star.UnlockSkill != 0)
                skills.Add(star.UnlockSkill);
        return skills;
    }

    public static int HeroSortCompare(HeroGameData a, HeroGameData b)
    {
        var order = (b == CurUseHeroGameData).CompareTo(a == CurUseHeroGameData);
        if (order == 0) order = b.HadOwned.CompareTo(a.HadOwned);
        if (order == 0) order = b.BasicTableData.Quality.CompareTo(a.BasicTableData.Quality);
        if (order == 0) order = b.Level.CompareTo(a.Level);
        if (order == 0) order = b.StarLevel.CompareTo(a.StarLevel);
        return order == 0 ? a.ID.CompareTo(b.ID) : order;
    }

    private static void Tell()
    {
        heroGameDataList.Sort(HeroSortCompare);
        RefreshRedDot();
        Event_OnRefresh.Raise();
    }

    private static void Clear()
    {
        heroGameDataList.Clear();
        globalAdditionDic.Clear();
        (CurUseHeroGameData, CurOperateHeroGameData, BattlePower) = (null, null, 0);
    }
}
