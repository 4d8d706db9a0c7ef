/*
 * Tracks how close the player is to one avatar entry, based on a table row whose condition is a
 * level, a VIP level, an item or nothing. The constructor computes the progress and, if the goal
 * isn't reached, subscribes to the one event that can move it. Each such event recomputes the
 * progress, and the subscription ends once the goal is reached. The events are static and keep the
 * object alive, so whoever drops it earlier has to call StopFollowing.
 */
using Zelk.Graphics;

namespace GameFramework;

/// <summary>A picture or a frame, whether the player owns it, and how far the way to it is.</summary>
public sealed class AvatarGameData
{
    private readonly AvatarTableData tableData;

    /// <summary>
    /// Set here only for an entry without a condition. Reaching the goal later doesn't turn it on;
    /// that is left to the code that uses this object.
    /// </summary>
    public bool isUnlocked;
    public long gainTimestamp;
    public long expireTimestamp;

    public AvatarGameData(int id)
    {
        this.id = id;
        // Throws for an unknown id, so the other members can rely on the row.
        tableData = TableDataSystem.GetSingleAvatarTableData(id) ?? throw new KeyNotFoundException($"AvatarTableData {id}");
        isUnlocked = Condition == AvatarUnlockCondition.None;
        RefreshUnlockProgress();
        // Without a condition IsReached is true, so such an entry never subscribes.
        if (!IsReached) Follow();
    }

    public int id { get; }

    public AvatarTableData TableData => tableData;

    /// <summary>
    /// Looked up at each read, so it follows a change of language.
    /// </summary>
    public string name => TextSystem.GetText(tableData.NameText);

    public Sprite? sprite => SpriteAtlasSystem.GetPlayerAvatar(tableData.ItemID);

    /// <summary>What the player gains by owning it.</summary>
    public AttributeData? attribute => tableData.Attribute is [var first, ..] ? AttributeData.GetOne(first.id, first.value) : null;

    public string attributeText => attribute?.ToString() ?? "";

    /// <summary>Can pass 1 when the player has more than is asked for.</summary>
    public float unlockProgress { get; private set; }

    public string unlockProgressText { get; private set; } = "";

    public string desc => (Condition, attribute) switch
    {
        (AvatarUnlockCondition.Level, _) => TextSystem.Format(tableData.DesText, Required),
        (AvatarUnlockCondition.Item, { } gain) => TextSystem.Format(tableData.DesText, ValueOf(gain)),
        (AvatarUnlockCondition.VIPLevel, { } gain) => TextSystem.Format(tableData.DesText, Required, gain.displayName, ValueOf(gain)),
        _ => "",
    };

    /// <summary>The condition holds; a price may still have to be paid.</summary>
    public bool CanUnlock => Condition switch
    {
        AvatarUnlockCondition.Level => UserInfoModel.Level >= Required,
        AvatarUnlockCondition.Item => Current >= 1,
        AvatarUnlockCondition.VIPLevel => VipModel.VipLevel >= Required,
        _ => true,
    };

    private AvatarUnlockCondition Condition => (AvatarUnlockCondition)tableData.UnlockCondition.id;

    private int Required => tableData.UnlockCondition.value;

    // The whole price counts here, so that the progress doesn't stop at its first part.
    private bool IsReached => Condition == AvatarUnlockCondition.Item ? Current >= tableData.UnlockCost.count : CanUnlock;

    private long Current => Condition switch
    {
        AvatarUnlockCondition.Level => UserInfoModel.Level,
        AvatarUnlockCondition.Item => BagModel.GetPropsCountByID(tableData.UnlockCost.id),
        AvatarUnlockCondition.VIPLevel => VipModel.VipLevel,
        _ => 0,
    };

    /// <summary>Tells the player what is missing, if anything is.</summary>
    public bool GetIsCanUnlock()
    {
        // For an item this asks for the whole price, unlike CanUnlock: with a price of 10 and 3 in
        // the bag, CanUnlock is true, but this shows a tip and returns false.
        var missing = Condition switch
        {
            AvatarUnlockCondition.Level when !CanUnlock => TextSystem.Format(1150300, Required),
            AvatarUnlockCondition.Item when Current < tableData.UnlockCost.count => TextSystem.GetText(1210036) + TextSystem.GetText(1160031),
            AvatarUnlockCondition.VIPLevel when !CanUnlock => TextSystem.Format(1271030, Required),
            _ => null,
        };
        if (missing != null) TipsUIManager.Show(missing);
        return missing == null;
    }

    public void RefreshUnlockProgress()
    {
        // Without a condition the progress stays at 0 and its text empty.
        if (Condition == AvatarUnlockCondition.None) return;
        // The cast avoids whole-number division, and the lower bound of 1 avoids dividing by zero.
        unlockProgress = (float)Current / Math.Max(Required, 1);
        // Only an item's count may pass the goal in the text: 12 of 10 items reads 12/10, while
        // level 30 of 20 reads 20/20.
        unlockProgressText = $"{(Condition == AvatarUnlockCondition.Item ? Current : Math.Min(Current, Required))}/{Required}";
    }

    internal void StopFollowing()
    {
        // Removing a handler that isn't subscribed does nothing, so all three can go without
        // checking which was added, and repeated calls do no harm.
        UserInfoModel.Event_LevelChanged -= Refresh;
        UserInfoModel.Event_VIPLevelChanged -= Refresh;
        BagModel.Event_OnPropsCountChanged -= BagModel_Event_OnPropsCountChanged;
    }

    /// <summary>
    /// Percentages are held in hundredths: 1500 is shown as 15%.
    /// </summary>
    private static string ValueOf(AttributeData gain) => gain.isPercent ? gain.value / 100 + "%" : gain.value.ToString();

    private void Follow()
    {
        // Only an item condition gets to the last branch, because an entry without a condition
        // counts as reached.
        if (Condition == AvatarUnlockCondition.Level) UserInfoModel.Event_LevelChanged += Refresh;
        else if (Condition == AvatarUnlockCondition.VIPLevel) UserInfoModel.Event_VIPLevelChanged += Refresh;
        else BagModel.Event_OnPropsCountChanged += BagModel_Event_OnPropsCountChanged;
    }

    private void Refresh()
    {
        RefreshUnlockProgress();
        // From here on the progress changes only when RefreshUnlockProgress is called from
        // outside.
        if (IsReached) StopFollowing();
    }

    private void BagModel_Event_OnPropsCountChanged(long instanceID, int tableID, long remainCount)
    {
        // Changes of other items are ignored. The count is read from the bag again, not taken from
        // the arguments.
        if (tableID == tableData.UnlockCost.id) Refresh();
    }
}
