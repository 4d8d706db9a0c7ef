using Zelk.Graphics;

namespace GameFramework;

/// <summary>A picture or a frame, whether the player owns it, and how far the way to it is.</summary>
public sealed class AvatarGameData
{
    public bool isUnlocked;
    public long gainTimestamp;
    public long expireTimestamp;

    public AvatarGameData(AvatarTableData row)
    {
        TableData = row;
        isUnlocked = Condition == AvatarUnlockCondition.None;
    }

    public int id => TableData.ID;

    public AvatarTableData TableData { get; }

    public string name => TextSystem.GetText(TableData.NameText);

    public Sprite? sprite => SpriteAtlasSystem.GetPlayerAvatar(TableData.ItemID);

    /// <summary>What the player gains by owning it.</summary>
    public AttributeData? attribute => TableData.Attribute is [var first, ..] ? AttributeData.GetOne(first.id, first.value) : null;

    public string attributeText => attribute?.ToString() ?? "";

    /// <summary>Can pass 1 when the player has more than is asked for.</summary>
    public float unlockProgress => (float)Current / Math.Max(Required, 1);

    public string unlockProgressText => Condition switch
    {
        AvatarUnlockCondition.Item => $"{Current}/{Required}",
        AvatarUnlockCondition.Level or AvatarUnlockCondition.VIPLevel => $"{Math.Min(Current, Required)}/{Required}",
        _ => "",
    };

    public string desc => (Condition, attribute) switch
    {
        (AvatarUnlockCondition.Level, _) => TextSystem.Format(TableData.DesText, Required),
        (AvatarUnlockCondition.Item, { } gain) => TextSystem.Format(TableData.DesText, ValueOf(gain)),
        (AvatarUnlockCondition.VIPLevel, { } gain) => TextSystem.Format(TableData.DesText, Required, gain.displayName, ValueOf(gain)),
        _ => "",
    };

    /// <summary>The condition holds; a price may still have to be paid.</summary>
    public bool CanUnlock => Current >= (Condition == AvatarUnlockCondition.Item ? 1 : Required);

    /// <summary>Reached, and only to be taken.</summary>
    public bool IsReady => !isUnlocked && CanUnlock && Condition is (AvatarUnlockCondition.Level or AvatarUnlockCondition.VIPLevel);

    private AvatarUnlockCondition Condition => (AvatarUnlockCondition)TableData.UnlockCondition.id;

    private long Required => Condition switch
    {
        AvatarUnlockCondition.Level or AvatarUnlockCondition.VIPLevel => TableData.UnlockCondition.value,
        AvatarUnlockCondition.Item => TableData.UnlockCost.count,
        _ => 0,
    };

    private long Current => Condition switch
    {
        AvatarUnlockCondition.Level => UserInfoModel.Level,
        AvatarUnlockCondition.Item => GameDataUtil.GetPropsCountByID(TableData.UnlockCost.id),
        AvatarUnlockCondition.VIPLevel => VipModel.VipLevel,
        _ => 0,
    };

    /// <summary>Tells the player what is missing, if anything is.</summary>
    public bool GetIsCanUnlock()
    {
        if (Current >= Required) return true;
        TipsUIManager.Show(Condition switch
        {
            AvatarUnlockCondition.Level => TextSystem.Format(1150300, Required),
            AvatarUnlockCondition.Item => TextSystem.GetText(1210036) + TextSystem.GetText(1160031),
            _ => TextSystem.Format(1271030, Required),
        });
        return false;
    }

    private static string ValueOf(AttributeData gain) => gain.isPercent ? gain.value / 100 + "%" : gain.value.ToString();
}
