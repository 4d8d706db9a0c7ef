/*
 * Brings helpers into the battle for the owner of a skill. A companion is cloned near its owner on
 * install, registered with it and removed again on uninstall. Part bodies come later: the skill
 * registers a dead call with its owner, and DeadAction then creates the body, lets OnDeadAction
 * place it and applies the attributes parsed from the arguments.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>Brings a companion, who stays as long as the skill.</summary>
public abstract class SkillAloneBabyBase : SkillAloneBase
{
    /// <summary>
    /// Has to be set before OnInstall of this class runs, since that reads it both to load the
    /// template and to initialise the companion.
    /// </summary>
    protected int mBabyID { get; set; }

    protected EntityBabyBase? baby { get; private set; }

    protected override void OnInstall()
    {
        baby = CreateBaby(mBabyID);
        // Null means that the template or its component is missing. Nothing is registered then,
        // and OnUninstall has nothing to undo.
        if (baby == null) return;
        baby.SetParent(entity);
        baby.Init(mBabyID);
        entity.entityData.AddBaby(baby);
        entity.AddBabySkillID(SkillTableData.ID);
    }

    protected override void OnUninstall()
    {
        if (baby == null) return;
        entity.RemoveBabySkillID(SkillTableData.ID);
        entity.entityData.RemoveBaby(baby);
        if (baby.IsAlive()) EntityManager.RemoveBaby(baby);
        // Makes a second uninstall do nothing, as the test at the top then ends it.
        baby = null;
    }

    protected EntityBabyBase? CreateBaby(int babyID)
    {
        if (AssetSystem.Load<SceneObject>("BabyNode{0}" + babyID) is not { } template) return null;
        var made = template.Clone(GameNode.BattleField);
        GameTools.SetParentNormal(made.Transform, GameNode.BattleField);
        // Up to 2 units from the owner along x and along z, each drawn separately, so at most
        // about 2.8 away on the diagonal; the height is 0.
        made.Transform.LocalPosition = new(entity.Position.X + GameLogic.Random(-2f, 2f), 0, entity.Position.Z + GameLogic.Random(-2f, 2f));
        return made.GetComponent<EntityBabyBase>();
    }
}

/// <summary>A companion that may be stronger than others of its kind, and strengthens its owner if that one has learnt to use company.</summary>
public sealed class SkillAlone1027 : SkillAloneBabyBase
{
    protected override void OnInstall()
    {
        mBabyID = SkillArgs.Int(0);
        base.OnInstall();
        if (baby == null) return;
        var attribute = entity.entityData.attribute;
        if (attribute.BabyCountAttack.Value > 0) entity.entityData.ApplyAttributes(AttributeName.AttackPercent, attribute.BabyCountAttack.ValueLong);
        if (attribute.BabyCountAttackSpeed.Value > 0) entity.entityData.ApplyAttributes(AttributeName.AttackSpeedPercent, attribute.BabyCountAttackSpeed.ValueLong);
        // Starts at 1 because argument 0 is the companion's number; each later one is an attribute
        // text for the companion, not for its owner.
        for (var i = 1; i < SkillArgs.Length; i++)
            baby.entityData.ApplyAttributes(SkillArgs[i], false);
    }
}

/// <summary>May set a part body where somebody died.</summary>
public class SkillAlonePartBase : SkillAloneBase
{
    private readonly List<AttributeData> mAttrs = [];
    private int partid;
    private float time;
    private int weight = 1;

    protected override void OnInstall()
    {
        foreach (var text in SkillArgs)
            Excute(text);
        // Number and weight are handed over as plain values here, so all arguments must have been
        // parsed before. The time is read from its field only when a body is made.
        entity.entityData.AddDeadCall(new DeadCallData(partid, DeadAction, weight));
    }

    protected virtual void OnDeadAction(EntityBase deadentity, EntityPartBodyBase? partbody)
    {
    }

    private void Excute(string text)
    {
        // Three names are settings of the skill itself; whatever bears another name is kept as an
        // attribute for each part body. Without a Weight the weight stays 1, and a Time of 5000
        // becomes 5.
        var data = TableDataSystem.ParseAttributeData(text);
        switch (data.name)
        {
            case "CallID":
                partid = (int)data.Value;
                break;
            case "Time":
                time = data.Value / 1000f;
                break;
            case "Weight":
                weight = (int)data.Value;
                break;
            default:
                mAttrs.Add(data);
                break;
        }
    }

    private void DeadAction(EntityBase dead)
    {
        if (!dead.IsAlive() || entity.CreatePartBody(partid, dead.Position, time) is not { } partbody) return;
        partbody.SetEntityType(EntityType.PartBody);
        // The subclass places the body before the attributes are applied, so an override does not
        // see them yet.
        OnDeadAction(dead, partbody);
        foreach (var attribute in mAttrs)
            partbody.entityData.ApplyAttributes(attribute, false);
    }
}

/// <summary>The part body circles its owner.</summary>
public sealed class SkillAlone1034 : SkillAlonePartBase
{
    protected override void OnDeadAction(EntityBase deadentity, EntityPartBodyBase? partbody)
    {
        // Both numbers are drawn before the null test, so the same count of random numbers is used
        // with or without a body.
        var aside = new Vector3(GameLogic.Random(-2f, 2f), 0, GameLogic.Random(-2f, 2f));
        if (partbody == null) return;
        partbody.SetPosition(entity.Position + aside);
        entity.AddRotateFollow(partbody);
    }
}

/// <summary>The part body stands where the dead one lies.</summary>
public sealed class SkillAlone1035 : SkillAlonePartBase
{
    protected override void OnDeadAction(EntityBase deadentity, EntityPartBodyBase? partbody)
    {
        if (deadentity.IsAlive()) partbody?.SetPosition(deadentity.Position);
    }
}
