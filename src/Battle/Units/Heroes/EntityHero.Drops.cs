/*
 * Turns a drop that reaches the hero into its gain, then plays a sound and an effect.
 * AbsorbDropItem books the gain first and without condition on time; only the show is limited, by
 * a time kept for each drop type.
 */
namespace GameFramework;

/// <summary>What the hero picks up.</summary>
public sealed partial class EntityHero
{
    private const float AbsorbEffectInterval = 0.3f;

    private readonly Dictionary<int, float> absorbDropItemTimeRecordDict = [];

    static EntityHero() => Statics.Register(typeof(EntityHero), static () => { });

    /// <summary>Gold of the first room belongs to the player at once: where it lay, and how much.</summary>
    public static event Action<Vector3, int>? Event_OnGoldAbsorbed;

    public void AbsorbDropItem(DropItem dropItem)
    {
        // Counted drops go first: an item is recorded only when the drop has no CountData.
        if (dropItem.CountData is { } counted) Take(counted, dropItem.Transform.Position);
        else if (dropItem.PropsData is { } item) BattleModel.RecordRewardItem(item.data);

        var kind = (int)dropItem.Data.type;
        // Leaves only after the gain is booked. A silent pickup does not renew the time: after one
        // shown at 10.0, one at 10.2 is silent, yet one at 10.4 shows again.
        if (Updater.AliveTime - GetAbsorbTime(kind) <= AbsorbEffectInterval) return;
        UpdateAbsorbTime(kind);
        SoundSystem.PlayOneShot(SoundOf(dropItem.Data.type));
        if (VFXSystem.PlayAbsortDropItemEffect(dropItem.Data.type == DropItemType.Exp, mountNode.Transform.Position) is { } effect)
            effect.Transform.SetParent(mountNode.Transform);
    }

    /// <summary>When the last drop of a kind was seen to come in.</summary>
    public float GetAbsorbTime(int foodid) => absorbDropItemTimeRecordDict.GetValueOrDefault(foodid);

    public void UpdateAbsorbTime(int foodid) => absorbDropItemTimeRecordDict[foodid] = Updater.AliveTime;

    private static string SoundOf(DropItemType type) => type switch
    {
        DropItemType.Exp => "Battle_PickExp",
        DropItemType.Gold => "Battle_PickGold",
        DropItemType.HP => "Battle_PickHeart",
        _ => "UI_Reward",
    };

    private void Take(DropItemCountData drop, Vector3 place)
    {
        switch (drop.type)
        {
            case DropItemType.Exp:
                entityData.ApplyAttributes(AttributeName.Exp, drop.count);
                break;
            case DropItemType.Gold:
                BattleModel.RecordRewardGold(drop.count);
                // Raised after the gold is recorded, and only at chapter index 0.
                if (BattleManager.RoomGenerate.ChapterIndex == 0) Event_OnGoldAbsorbed.Raise(place, drop.count);
                break;
            case DropItemType.HP:
                // The amount healed comes from the game's configuration; the drop's own count
                // plays no part.
                entityData.ApplyAttributes(AttributeName.HPRecoverPercent, GameConfig.GetHPRecoverPercentValue());
                break;
        }
    }
}
