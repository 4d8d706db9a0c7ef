/*
 * Turns the events of a fight into effects by building a template's name and taking an instance
 * from the pools in the other half of this class. PlayAt puts it on the battlefield at a fixed
 * position, while PlayOn hangs it on a figure's mount so that it moves along. Effects played with
 * autoRecycle return when their time is over; the others stay until a Recycle method is called.
 * The open door and the dizzy, bleed and invincible states are remembered here, so their callers
 * need not hold the instance. Play methods that return an effect give null when there is no
 * template for it.
 */
using Zelk.Texts;

namespace GameFramework;

public static partial class VFXSystem
{
    private const int LevelUpTextID = 1051112;

    /// <summary>
    /// Cached because these names are asked for again and again; number 7 gives
    /// "BulletDestroyEffect_7".
    /// </summary>
    private static readonly NumberedNames bulletEnds = new("BulletDestroyEffect_");
    private static readonly NumberedNames skillEffects = new("SkillEffect_");
    private static readonly NumberedNames buffEffects = new("BuffEffect_");
    /// <summary>
    /// Indexed by the element's numeric value, so the values of Element must run from 0 without
    /// gaps.
    /// </summary>
    private static readonly string[] elementEffects = Array.ConvertAll(Enum.GetNames<Element>(), static name => "BuffEffect_" + name);

    // Each figure has at most one of these at a time.
    private static readonly Dictionary<IMountPoints, SceneObject> dizzyEffectDict = [];
    private static readonly Dictionary<IMountPoints, SceneObject> bleedEffectDict = [];
    private static readonly Dictionary<IMountPoints, SceneObject> invincibleEffectDict = [];
    /// <summary>
    /// The one open door's effect. It has no timer, so this reference is what lets it be returned.
    /// </summary>
    private static SceneObject? doorOpenedVFX;

    public static SceneObject? PlayDoorOpen(Vector3 pos, int stageID) => PlayAt("DoorOpen_" + stageID, pos);

    /// <summary>Shows that the room's door stands open, until <see cref="RecycleDoorOpened"/>.</summary>
    public static SceneObject? PlayDoorOpened(Vector3 pos, int stageID)
    {
        // The field holds one effect only; overwriting it first would leave the former door
        // showing with nobody to return it.
        RecycleDoorOpened();
        return doorOpenedVFX = PlayAt("DoorOpened_" + stageID, pos, autoRecycle: false);
    }

    public static void RecycleDoorOpened()
    {
        // Null and effects that have returned already are ignored, so this may be called with no
        // door open.
        RecycleVFXInstance(doorOpenedVFX);
        doorOpenedVFX = null;
    }

    public static SceneObject? PlayCreateUnitEffect(Vector3 pos) => PlayAt("CreateEntity", pos);

    public static SceneObject? PlayUnitDeadEffect(Vector3 pos) => PlayAt("UnitDie", pos);

    public static SceneObject? PlayAbsortDropItemEffect(bool isExp, Vector3 pos) => PlayAt(isExp ? "AbsorbDropItem_Exp" : "AbsorbDropItem_Normal", pos);

    public static void PlayHeroDropSmoke(Vector3 pos) => PlayAt("HeroDropSmoke", pos);

    public static SceneObject? PlayLegacySkillEffect(string effectName, Vector3 pos) => PlayAt(effectName, pos);

    public static SceneObject? PlayBulletDestroyEffect(int bulletID, Vector3 pos) => PlayIfMade(bulletEnds[bulletID], pos);

    /// <summary>
    /// With autoRecycle false the caller must keep the result and hand it to RecycleSkillEffect.
    /// </summary>
    public static SceneObject? PlaySkillEffect(int skillID, Vector3 pos, bool autoRecycle) => PlayIfMade(skillEffects[skillID], pos, autoRecycle);

    public static SceneObject? PlaySkillEffect(string assetName, Vector3 pos, bool autoRecycle) => PlayIfMade(assetName, pos, autoRecycle);

    /// <summary>Stays until its owner returns it.</summary>
    public static SceneObject? PlayBuffEffect(int buffID, Vector3 pos) => PlayIfMade(buffEffects[buffID], pos, autoRecycle: false);

    public static SceneObject? PlayLearnSkillEffect(int skillID, IMountPoints entity)
    {
        var vfxName = "LearnSkillEffect_" + skillID;
        // Asks first, as not every skill has such an effect; a missing one gives null without an
        // attempt to load it.
        return AssetSystem.Have(vfxName) ? PlayOn(vfxName, entity.bodyCenter) : null;
    }

    /// <summary>
    /// Also ends an effect early that would return by itself, since its timer is closed along with
    /// it.
    /// </summary>
    public static void RecycleSkillEffect(SceneObject? effect) => RecycleVFXInstance(effect);

    public static void RecycleBuffEffect(SceneObject? effect) => RecycleVFXInstance(effect);

    public static void PlayEntityHittedEffect(IMountPoints entity) => PlayOn("EntityHittedEffect_Normal", entity.bodyCenter);

    public static SceneObject? PlayRecoverHPEffect(IMountPoints entity) => PlayOn("RecoverHP", entity.entityObject);

    public static SceneObject? PlayHeroRebornEffect(IMountPoints entity) => PlayOn("Reborn", entity.entityObject);

    /// <summary>Stays where the hero was, so that its words can be read.</summary>
    public static SceneObject? PlayHeroLevelUpEffect(IMountPoints entity)
    {
        // Takes the position once and does not hang on the figure, so the effect stays behind when
        // the hero walks on.
        var effect = PlayAt("LevelUp", entity.entityObject.Position);
        if (effect?.GetComponentInTree<Label>() is { } label) label.Text = TextSystem.GetText(LevelUpTextID);
        return effect;
    }

    /// <summary>Stays until its owner returns it.</summary>
    public static SceneObject? PlayBuffElementEffect(Element element, IMountPoints entity) =>
        PlayOn(elementEffects[(int)element], element == Element.Ice ? entity.entityObject : entity.bodyCenter, autoRecycle: false);

    /// <summary>
    /// Calls are not counted: after two of these for one figure, a single RecycleDizzyEffect takes
    /// the effect away. The same holds for bleeding and invincibility.
    /// </summary>
    public static void PlayDizzyEffect(IMountPoints entity) => PlayOnce(dizzyEffectDict, "BuffEffect_Dizzy", entity, entity.headTop);

    public static void RecycleDizzyEffect(IMountPoints entity) => RecycleOnce(dizzyEffectDict, entity);

    public static void PlayBleedEffect(IMountPoints entity) => PlayOnce(bleedEffectDict, "BuffEffect_Bleed", entity, entity.entityObject);

    public static void RecycleBleedEffect(IMountPoints entity) => RecycleOnce(bleedEffectDict, entity);

    public static void PlayInvincibleEffect(IMountPoints entity) => PlayOnce(invincibleEffectDict, "BuffEffect_Invincible", entity, entity.bodyCenter);

    public static void RecycleInvincibleEffect(IMountPoints entity) => RecycleOnce(invincibleEffectDict, entity);

    private static SceneObject? PlayAt(string vfxName, Vector3 pos, bool autoRecycle = true)
    {
        if (GetVFXInstance(vfxName, autoRecycle) is not { } effect) return null;
        effect.Transform.SetParent(GameNode.BattleField);
        // Set after the parent, so that pos is the final place in the world whatever the
        // battlefield's own transform is.
        effect.Transform.Position = pos;
        return effect;
    }

    // Not every bullet, skill and buff has an effect of its own.
    private static SceneObject? PlayIfMade(string vfxName, Vector3 pos, bool autoRecycle = true) =>
        AssetSystem.Have(vfxName) ? PlayAt(vfxName, pos, autoRecycle) : null;

    private static SceneObject? PlayOn(string vfxName, Transform mount, bool autoRecycle = true)
    {
        if (GetVFXInstance(vfxName, autoRecycle) is not { } effect) return null;
        effect.Transform.SetParent(mount);
        // A pooled instance may still carry the offset and turn of its last use; both are cleared
        // so that it sits exactly on the mount.
        effect.Transform.LocalPosition = Vector3.Zero;
        effect.Transform.LocalRotation = Quaternion.Identity;
        return effect;
    }

    private static void PlayOnce(Dictionary<IMountPoints, SceneObject> effects, string vfxName, IMountPoints entity, Transform mount)
    {
        // An effect destroyed along with its mount leaves a dead entry behind. The check for life
        // lets a new one replace it instead of blocking the figure for good.
        if (effects.TryGetValue(entity, out var shown) && shown.IsAlive()) return;
        // Nothing is stored when there is no template, so the next call tries again. Without a
        // timer, only RecycleOnce brings the effect back.
        if (PlayOn(vfxName, mount, autoRecycle: false) is { } effect) effects[entity] = effect;
    }

    private static void RecycleOnce(Dictionary<IMountPoints, SceneObject> effects, IMountPoints entity)
    {
        // The entry goes together with the effect, so a second call finds nothing and the next
        // PlayOnce starts afresh. It must be given the same entity that the effect was played for.
        if (effects.Remove(entity, out var effect)) RecycleVFXInstance(effect);
    }
}
