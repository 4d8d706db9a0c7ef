namespace GameFramework;

public static partial class GameNode
{
    /// <summary>The parent of all that belongs to the survival mode.</summary>
    public static Transform MowRoot => Get("MowRoot");

    /// <summary>Goes with the run, and everything below it.</summary>
    public static Transform MowRunRoot
    {
        get => Get("MowRunRoot", MowRoot);
        set => nodes["MowRunRoot"] = value.SceneObject;
    }

    /// <summary>Where the mode's pooled objects wait from run to run.</summary>
    public static Transform MowPoolRoot => Get("MowPoolRoot", MowRoot);

    public static Transform MowWorldNode => Get("MowWorldNode", MowRunRoot);

    public static Transform MowItemNode => Get("MowItemNode", MowRunRoot);

    public static Transform MowMonsterNode => Get("MowMonsterNode", MowRunRoot);

    public static Transform MowDamageNumberNode => Get("MowDamageNumberNode", MowRunRoot);

    public static Transform MowPlayerSkillNode => Get("MowPlayerSkillNode", MowRunRoot);

    public static Transform MowMonsterBulletNode => Get("MowMonsterBulletNode", MowRunRoot);

    public static Transform MowBossDomain => Get("MowBossDomain", MowRunRoot);
}
