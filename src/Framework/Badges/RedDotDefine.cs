/*
 * Names each place for a badge by its path, with the steps parted by dots. A path starts with the
 * whole path of its parent, and each parent has a constant of its own, so the tree can be read
 * from the texts alone. Moving a place therefore means changing its own path and those of all
 * places below it. The constant's name need not resemble the path, and only the path says where a
 * place belongs.
 */
namespace GameFramework;

/// <summary>The places that can carry a badge. A badge shows on every place above it, up to the lobby's button.</summary>
public static class RedDotDefine
{
    /// <summary>
    /// The root of its branch: a badge on "VIPBtn.MonthCard" shows here too, but one here says
    /// nothing about the places below.
    /// </summary>
    public const string MainVIP = "VIPBtn";
    public const string Vip = "VIPBtn.VIP";
    public const string MonthCard = "VIPBtn.MonthCard";
    public const string SuperMonthCard = "VIPBtn.SuperMonthCard";

    public const string Avatar = "AvatarBtn";
    public const string UserInfoAvatar = "AvatarBtn.UserInfoAvatar";
    /// <summary>
    /// Three steps deep: a badge here also shows on "AvatarBtn.UserInfoAvatar" and on "AvatarBtn".
    /// </summary>
    public const string AvatarIcon = "AvatarBtn.UserInfoAvatar.AvatarIcon";
    public const string AvatarFrame = "AvatarBtn.UserInfoAvatar.AvatarFrame";

    public const string Call = "CallBtn";
    public const string DaySelect = "CallBtn.DaySelect";
    /// <summary>
    /// The last step is just "Shop", so the constant's name can't be derived from the path, nor the
    /// other way round.
    /// </summary>
    public const string DaySelectShop = "CallBtn.DaySelect.Shop";
    public const string EquipBox = "CallBtn.EquipBox";
    public const string GoldBoxBtn = "CallBtn.EquipBox.GoldBox";
    /// <summary>
    /// The gold and stone boxes end in the same steps, AdOpenBtn, OneRecruit and TenRecruit. Only
    /// the box in the middle of the path keeps them apart, while the constants do it with a leading
    /// G or S.
    /// </summary>
    public const string GAdOpenBtn = "CallBtn.EquipBox.GoldBox.AdOpenBtn";
    public const string GOpenOneRecruit = "CallBtn.EquipBox.GoldBox.OneRecruit";
    public const string GOpenTenRecruit = "CallBtn.EquipBox.GoldBox.TenRecruit";
    public const string StoneBoxBtn = "CallBtn.EquipBox.StoneBox";
    public const string SAdOpenBtn = "CallBtn.EquipBox.StoneBox.AdOpenBtn";
    public const string SOpenOneRecruit = "CallBtn.EquipBox.StoneBox.OneRecruit";
    public const string SOpenTenRecruit = "CallBtn.EquipBox.StoneBox.TenRecruit";
    /// <summary>
    /// A sibling of EquipBox, not a part of it: its badges reach "CallBtn" without showing on the
    /// equipment boxes.
    /// </summary>
    public const string HeroBox = "CallBtn.HeroBox";
    public const string HeroAdOpenBtn = "CallBtn.HeroBox.HeroAdOpenBtn";
    public const string HeroBoxAward = "CallBtn.HeroBox.HeroBoxAward";
    public const string HeroBoxOneRecruit = "CallBtn.HeroBox.HeroBoxOneRecruit";
    public const string HeroBoxTenRecruit = "CallBtn.HeroBox.HeroBoxTenRecruit";
    public const string Forging = "CallBtn.Forging";
    public const string EquipCompoundBtn = "CallBtn.Forging.EquipCompoundBtn";
    public const string GemstoneCompoundBtn = "CallBtn.Forging.GemstoneCompoundBtn";

    /// <summary>
    /// Runes and magic also appear under "RingBtn", "RunesBtn" and "MagicBtn". Those are separate
    /// branches, so a badge here does not show there.
    /// </summary>
    public const string Equip = "EquipBtn";
    public const string RunesLevelUpBtn = "EquipBtn.RunesLevelUp";
    public const string StoveLevelUpBtn = "EquipBtn.StoveLevelUp";
    public const string HeroLevelUpBtn = "EquipBtn.HeroLevelUp";
    public const string MagicLevelUpBtn = "EquipBtn.MagicLevelUp";
    /// <summary>
    /// Lies below RunesLevelUpBtn, although three unrelated siblings stand between the two lines.
    /// The order of the lines has no bearing on the tree.
    /// </summary>
    public const string RunesUIToggleBtn = "EquipBtn.RunesLevelUp.RunesUIToggleBtn";
    public const string RunesUILUBtn = "EquipBtn.RunesLevelUp.RunesUIToggleBtn.RunesUILUBtn";
    public const string RunesUIGeneralToggleBtn = "EquipBtn.RunesLevelUp.RunesUIGeneralToggleBtn";
    /// <summary>
    /// A pattern, not yet a path: string.Format has to fill in {0} first. With 2 the last step
    /// becomes "GeneralRunesBuff_2".
    /// </summary>
    public const string GeneralRunesBuff = "EquipBtn.RunesLevelUp.RunesUIGeneralToggleBtn.GeneralRunesBuff_{0}";
    /// <summary>
    /// The {0} sits in the middle of the path and must get the same value as in GeneralRunesBuff,
    /// or the button hangs below another buff. This is the deepest path, with five steps.
    /// </summary>
    public const string GeneralRunesBuffStrengthBtn = "EquipBtn.RunesLevelUp.RunesUIGeneralToggleBtn.GeneralRunesBuff_{0}.GeneralRunesBuffStrengthBtn";

    /// <summary>
    /// The largest branch. Most of its direct children are buttons that have further places below
    /// them, so a badge on "HomeBtn" can come from many screens.
    /// </summary>
    public const string Home = "HomeBtn";
    public const string Rank = "HomeBtn.RankBtn";
    public const string MainStageRankBtn1 = "HomeBtn.RankBtn.MainStageBtn1";
    public const string MainStageRankBtn2 = "HomeBtn.RankBtn.MainStageBtn2";
    public const string MainStageRankBtn3 = "HomeBtn.RankBtn.MainStageBtn3";
    public const string Mail = "HomeBtn.MailBtn";
    public const string Bag = "HomeBtn.BagBtn";
    public const string Chat = "HomeBtn.ChatBtn";
    /// <summary>
    /// The path says ChannelBtn where the constant says ChatTalks; a search for one will not find
    /// the other.
    /// </summary>
    public const string ChatTalks = "HomeBtn.ChatBtn.ChannelBtn";
    public const string FriendBtn = "HomeBtn.ChatBtn.FriendBtn";
    public const string FriendApplyToggle = "HomeBtn.ChatBtn.FriendBtn.FriendApplyToggle";
    /// <summary>
    /// The spelling "Firend" is in the path as well as in the constant. Whoever writes the path out
    /// by hand must keep it.
    /// </summary>
    public const string FirendReciveAPToggle = "HomeBtn.ChatBtn.FriendBtn.FirendReciveAPToggle";
    public const string ChatGiftBtn = "HomeBtn.ChatBtn.GiftBtn";
    public const string ChatReceiveGiftBtn = "HomeBtn.ChatBtn.GiftBtn.ReceiveGiftBtn";
    public const string Task = "HomeBtn.TaskBtn";
    public const string DaliyTask = "HomeBtn.TaskBtn.DaliyTask";
    /// <summary>
    /// Day reward and score lie below the daily tasks, while TaskAchievement is their sibling. A
    /// badge for an achievement thus shows on the task button but not on the daily tab.
    /// </summary>
    public const string DaliyTaskDayReward = "HomeBtn.TaskBtn.DaliyTask.DayReward";
    public const string DaliyTaskScore = "HomeBtn.TaskBtn.DaliyTask.DaliyTaskScore";
    public const string TaskAchievement = "HomeBtn.TaskBtn.TaskAchievement";
    public const string Treasury = "HomeBtn.TreasuryBtn";
    /// <summary>
    /// Collects three places below one button: it shows a badge while at least one of them does.
    /// </summary>
    public const string WelfareGift = "HomeBtn.WelfareGiftBtn";
    public const string PresentGift = "HomeBtn.WelfareGiftBtn.PresentGift";
    public const string DaliySign = "HomeBtn.WelfareGiftBtn.DaliySign";
    public const string SuperValue = "HomeBtn.WelfareGiftBtn.SuperValue";
    public const string Harvest = "HomeBtn.HarvestBtn";
    public const string LimitTime = "HomeBtn.LimitTimeBtn";
    public const string SevenLogin = "HomeBtn.LimitTimeBtn.SevenLogin";
    public const string SevenGoal = "HomeBtn.LimitTimeBtn.SevenGoal";
    public const string SevenGoalScore = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalScore";
    /// <summary>
    /// One path for each of the seven days, all written out, with no pattern to fill as in
    /// GeneralRunesBuff. An eighth day would need a constant of its own.
    /// </summary>
    public const string SevenGoalDay1 = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalDay1";
    public const string SevenGoalDay2 = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalDay2";
    public const string SevenGoalDay3 = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalDay3";
    public const string SevenGoalDay4 = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalDay4";
    public const string SevenGoalDay5 = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalDay5";
    public const string SevenGoalDay6 = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalDay6";
    public const string SevenGoalDay7 = "HomeBtn.LimitTimeBtn.SevenGoal.SevenGoalDay7";
    public const string FirstRecharge = "HomeBtn.FirstRechargeBtn";
    /// <summary>
    /// Here the path has no "Btn" at the end, unlike its neighbours, and its two children repeat it
    /// in that form.
    /// </summary>
    public const string SeasonPass = "HomeBtn.SeasonPass";
    public const string SeasonAwardToggle = "HomeBtn.SeasonPass.SeasonAwardToggle";
    public const string SeasonTaskToggle = "HomeBtn.SeasonPass.SeasonTaskToggle";

    /// <summary>
    /// The three places below are siblings, so each can carry a badge without the others.
    /// </summary>
    public const string Ring = "RingBtn";
    public const string HeroGrow = "RingBtn.HeroGrow";
    public const string RunesGrow = "RingBtn.RunesGrow";
    public const string MagicGrow = "RingBtn.MagicGrow";

    /// <summary>
    /// This place and the next two are single steps with nothing above or below them here, so their
    /// badges stay where they are set.
    /// </summary>
    public const string Fairyland = "FairylandBtn";
    public const string ActionPoint = "ActionPointBtn";
    public const string FreeGold = "FreeGold";

    public const string Magic = "MagicBtn";
    /// <summary>
    /// The constant speaks of opening a box, but the path ends in FreeBoxBtn.
    /// </summary>
    public const string MagicOpenBoxBtn = "MagicBtn.FreeBoxBtn";
    public const string Runes = "RunesBtn";
    public const string RunesBoxFreeBtn = "RunesBtn.RunesBoxFreeBtn";

    public const string WorldMap = "WorldMapBtn";
    public const string ChapterGiftBtn = "WorldMapBtn.ChapterGiftBtn";
    /// <summary>
    /// The constant has "Boxs" and the path "Box"; the path is what counts.
    /// </summary>
    public const string PatrolBoxsBtn = "WorldMapBtn.PatrolBoxBtn";

    public const string MonsterBook = "MonsterBook";
    public const string AdvMonsterBook = "MonsterBook.AdvMonsterBook";
    public const string MowMonsterBook = "MonsterBook.MowMonsterBook";

    /// <summary>
    /// A root of its own and not a part of "EquipBtn": what is marked in this branch does not show
    /// on that button by way of the path.
    /// </summary>
    public const string EquipUIForge = "EquipUIForge";
    public const string EquipBreak = "EquipUIForge.EquipBreak";
    public const string StoveUIUpgrade = "EquipUIForge.StoveUIUpgrade";
    /// <summary>
    /// The four groups below, upgrade, forging, wash and stone, each have places numbered 1 to 6,
    /// counted from 1. SpriteName.EquipTypeIcon counts from 0, so the numbers can't be carried over
    /// as they are.
    /// </summary>
    public const string StoveUIUpgradeEquip1 = "EquipUIForge.StoveUIUpgrade.StoveUIUpgradeEquip1";
    public const string StoveUIUpgradeEquip2 = "EquipUIForge.StoveUIUpgrade.StoveUIUpgradeEquip2";
    public const string StoveUIUpgradeEquip3 = "EquipUIForge.StoveUIUpgrade.StoveUIUpgradeEquip3";
    public const string StoveUIUpgradeEquip4 = "EquipUIForge.StoveUIUpgrade.StoveUIUpgradeEquip4";
    public const string StoveUIUpgradeEquip5 = "EquipUIForge.StoveUIUpgrade.StoveUIUpgradeEquip5";
    public const string StoveUIUpgradeEquip6 = "EquipUIForge.StoveUIUpgrade.StoveUIUpgradeEquip6";
    public const string StoveUIForging = "EquipUIForge.StoveUIForging";
    /// <summary>
    /// The group's name is repeated in the last step, so "StoveUIForgingEquip1" is distinct from
    /// "StoveUIWashEquip1" even without the path before it.
    /// </summary>
    public const string StoveUIForgingEquip1 = "EquipUIForge.StoveUIForging.StoveUIForgingEquip1";
    public const string StoveUIForgingEquip2 = "EquipUIForge.StoveUIForging.StoveUIForgingEquip2";
    public const string StoveUIForgingEquip3 = "EquipUIForge.StoveUIForging.StoveUIForgingEquip3";
    public const string StoveUIForgingEquip4 = "EquipUIForge.StoveUIForging.StoveUIForgingEquip4";
    public const string StoveUIForgingEquip5 = "EquipUIForge.StoveUIForging.StoveUIForgingEquip5";
    public const string StoveUIForgingEquip6 = "EquipUIForge.StoveUIForging.StoveUIForgingEquip6";
    public const string StoveUIWash = "EquipUIForge.StoveUIWash";
    public const string StoveUIWashEquip1 = "EquipUIForge.StoveUIWash.StoveUIWashEquip1";
    public const string StoveUIWashEquip2 = "EquipUIForge.StoveUIWash.StoveUIWashEquip2";
    public const string StoveUIWashEquip3 = "EquipUIForge.StoveUIWash.StoveUIWashEquip3";
    public const string StoveUIWashEquip4 = "EquipUIForge.StoveUIWash.StoveUIWashEquip4";
    public const string StoveUIWashEquip5 = "EquipUIForge.StoveUIWash.StoveUIWashEquip5";
    public const string StoveUIWashEquip6 = "EquipUIForge.StoveUIWash.StoveUIWashEquip6";
    /// <summary>
    /// A badge on "StoveUIStoneEquip4" shows on this group and on "EquipUIForge", but not on piece
    /// 4 in the other three groups.
    /// </summary>
    public const string StoveUIStone = "EquipUIForge.StoveUIStone";
    public const string StoveUIStoneEquip1 = "EquipUIForge.StoveUIStone.StoveUIStoneEquip1";
    public const string StoveUIStoneEquip2 = "EquipUIForge.StoveUIStone.StoveUIStoneEquip2";
    public const string StoveUIStoneEquip3 = "EquipUIForge.StoveUIStone.StoveUIStoneEquip3";
    public const string StoveUIStoneEquip4 = "EquipUIForge.StoveUIStone.StoveUIStoneEquip4";
    public const string StoveUIStoneEquip5 = "EquipUIForge.StoveUIStone.StoveUIStoneEquip5";
    public const string StoveUIStoneEquip6 = "EquipUIForge.StoveUIStone.StoveUIStoneEquip6";
}
