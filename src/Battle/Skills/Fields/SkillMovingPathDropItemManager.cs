/*
 * Turns the movement of a unit into a trail by adding up the distance of each move and placing a
 * spot at the unit's position whenever distanceDelta is reached. A spot stays in the list until it
 * reports its end through OnDropItemDeInit, which leads to Forget. DeInit only stops the laying,
 * while ClearDropItems also takes back the spots that still lie there.
 */
namespace GameFramework;

/// <summary>Lays the spots of a trail, one each so many units of the way.</summary>
public sealed class SkillMovingPathDropItemManager
{
    private readonly List<SkillMovingPathDropItem> dropItemList = [];
    private readonly Action<SkillMovingPathDropItem> forget;
    private EntityBase entity = null!;
    private SkillAloneBase skillAlone = null!;
    private float distanceDelta;
    private float currentDistance;

    public SkillMovingPathDropItemManager() => forget = Forget;

    public void Init(EntityBase entity, SkillAloneBase alone)
    {
        distanceDelta = alone.SkillAloneTableData.Args.Float(0);
        (this.entity, skillAlone) = (entity, alone);
        entity.Event_OnMove += OnMove;
    }

    /// <summary>What lies there already stays for its time.</summary>
    public void DeInit() => entity.Event_OnMove -= OnMove;

    public void ClearDropItems()
    {
        for (var i = dropItemList.Count - 1; i >= 0; i--)
        {
            // The instance is recycled, so the handler has to come off first; left on, it would
            // still be there when the same spot is laid again.
            dropItemList[i].OnDropItemDeInit -= forget;
            dropItemList[i].DeInit();
        }
        dropItemList.Clear();
    }

    private void OnMove(Vector3 offset)
    {
        currentDistance += offset.Length();
        if (currentDistance < distanceDelta || entity.IsOutOfSight) return;
        // Keeps the surplus: with a delta of 2 and moves of 1.5, the second move reaches 3, lays
        // one spot and leaves 1. One move lays one spot at most, however long it is.
        currentDistance -= distanceDelta;
        CreateDropItem();
    }

    private void CreateDropItem()
    {
        if (GameLogic.GetInstance("MovingPathDropItem")?.GetComponent<SkillMovingPathDropItem>() is not { } item) return;
        item.Transform.SetParent(GameNode.BattleField);
        item.Transform.Position = entity.Position;
        item.Init(entity, skillAlone);
        item.OnDropItemDeInit += forget;
        dropItemList.Add(item);
    }

    private void Forget(SkillMovingPathDropItem item)
    {
        item.OnDropItemDeInit -= forget;
        dropItemList.Remove(item);
    }
}
