/*
 * When BaseItem reports the hero's touch, shows the blast, kills by distance and recycles itself
 * last.
 */
namespace GameFramework;

/// <summary>Takes all soldiers around with it.</summary>
public sealed class MowBomb : BaseItem
{
    protected override void OnItemEvent()
    {
        ToolsUtil.CreateMowBombEffect(Transform.Position);
        ToolsUtil.OnKillMonsterInZoneByDistance(ConstManager.ItemSpawnerDistance);
        Recycle();
    }
}
