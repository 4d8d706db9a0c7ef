/*
 * Gives a monster a solid model that is loaded by name, turned to the hero and driven by animator
 * triggers. Dress hangs the model below RotateTrans and keeps its mountNode and animator; both
 * stay null when nothing could be loaded, and turning, the hit reaction and the triggers then do
 * nothing. animationName remembers the last trigger, so repeated calls of OnMove send Run only
 * once.
 */
using Zelk.Animation;
using Zelk.Templates;

namespace GameFramework;

/// <summary>What elites and bosses share: the solid figure of a monster of the stages.</summary>
public abstract class MowEnemyFigure : MowEnemy
{
    private const string Idle = "Idle";
    private const string NoCharacter = "0";

    private CharacterMountNode? mountNode;
    private Animator? animator;
    private Transform RotateTrans = null!;
    private string animationName = Idle;
    private string character = "";

    protected override void Dress(MowMonsterTableData monster)
    {
        animationName = Idle;
        // The figure of the last life stays when the new monster has the same character. After a
        // failed load mountNode is null, so the next life tries the load again.
        if (mountNode != null && character == monster.Character) return;
        mountNode?.SceneObject.Destroy();
        (mountNode, animator, character) = (null, null, monster.Character ?? NoCharacter);
        if (character == NoCharacter || AssetSystem.Load<SceneObject>(character) is not { } template)
        {
            Debug.LogError($"怪物ID是{monsterId}");
            return;
        }
        var figure = template.Clone(RotateTrans);
        GameTools.SetParentNormal(figure.Transform, RotateTrans);
        GameTools.ChangeChildLayer(figure, Layer.MowEnemy);
        mountNode = figure.GetComponent<CharacterMountNode>() ?? figure.AddComponent<CharacterMountNode>();
        animator = figure.GetComponentInTree<Animator>(includeInactive: true);
    }

    protected override void OnCalculateAngle()
    {
        if (mountNode == null) return;
        FaceHero();
        RotateTrans.LocalAngles = new(0, angle, 0);
    }

    protected override void OnMove() => OnPlayAnimation("Run");

    protected override void OnDamageTaken(int damage) => mountNode?.Hitted();

    /// <summary>The next life stands still at first.</summary>
    protected void CalmDown() => animationName = Idle;

    private void OnPlayAnimation(string name)
    {
        if (name == animationName) return;
        // Takes back a trigger the animator has not used yet, or the old clip could still start
        // after the new one.
        animator?.ResetTrigger(animationName);
        animationName = name;
        animator?.SetTrigger(name);
    }
}
