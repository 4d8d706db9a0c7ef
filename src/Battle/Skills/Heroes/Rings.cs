using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>Stones circle the unit and stop enemy bullets.</summary>
public sealed class SkillAlone1015 : SkillAloneBase
{
    private SceneObject? ring;

    protected override void OnInstall()
    {
        ring = GameLogic.GetInstance(ClassName);
        if (ring == null) return;
        var parts = new List<EntityParentBase>();
        ring.GetComponentsInTree(parts, includeInactive: true);
        foreach (var part in parts)
            part.Init(entity);
        entity.AddNewRotateShield(ring);
    }

    protected override void OnUninstall()
    {
        if (!ring.IsAlive()) return;
        entity.RemoveRotateShield(ring);
        GameLogic.RecycleInstance(ring);
        ring = null;
    }
}

/// <summary>Things circle the unit and strike enemies that they touch: how hard, and with which debuff, the skill says.</summary>
/// <param name="isSwords">Whether they join the ring of swords, else that of elements.</param>
public sealed class SkillAloneRing(bool isSwords) : SkillAloneBase
{
    private readonly List<Trail> trails = [];
    private SceneObject? effect;

    protected override void OnInstall()
    {
        float[] strength = [SkillArgs.Float(1), SkillArgs.Int(2)];
        effect = GameLogic.GetInstance("SkillAlone" + SkillArgs[0]);
        if (effect == null) return;
        var goods = new List<SkillAloneAttrGoodBase>();
        effect.GetComponentsInTree(goods, includeInactive: true);
        foreach (var good in goods)
            good.Init(entity, strength);
        effect.GetComponentsInTree(trails, includeInactive: true);
        if (isSwords) entity.AddNewRotateSword(effect);
        else entity.AddNewRotateElement(effect);
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
    }

    protected override void OnUninstall()
    {
        BattleManager.Event_OnEnterRoom -= OnEnterRoom;
        if (!effect.IsAlive()) return;
        if (isSwords) entity.RemoveRotateSword(effect);
        else entity.RemoveRotateElement(effect);
        GameLogic.RecycleInstance(effect);
        effect = null;
    }

    // Else they would reach back into the room before.
    private void OnEnterRoom(Room room)
    {
        foreach (var trail in trails)
            trail.Clear();
    }
}
