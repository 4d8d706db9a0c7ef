/*
 * Draws a monster as a flat sprite whose clip depends on the monster and on one of eight
 * directions. Dress clears what the last wearer left behind. OnCalculateAngle then ends a flash
 * that is over, faces the hero and calls OnChangeAnimation, which looks for a clip only when name
 * or direction has changed. OnDamageTaken lights the sprite and sets flashEnd, where zero means
 * that no flash runs.
 */
using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>One of the many: a flat figure that looks into eight directions.</summary>
public sealed class MowEnemySoldier : MowEnemy
{
    private const float DirectionAngle = 45;
    private const float FlashSeconds = 0.09f;

    /// <summary>
    /// Indexed by the enum's number, which works only while its values count up from 0 without a
    /// gap.
    /// </summary>
    private static readonly string[] ClipNames = Enum.GetNames<MowMonsterAnimationName>();

    private string assetName = "Monster_01";
    private SpriteAnimation? spriteAnimation;
    private WorldSprite? picture;
    private MowMonsterAnimationName curAnimName;
    private DirectionIndex curAnimIndex = DirectionIndex.None;
    private float flashEnd;

    public DirectionIndex AnimIndex { get; private set; }

    /// <summary>A soldier of no wave, as strong as its row says.</summary>
    public void OnInit(int id, MowEnemyType type)
    {
        if (TableDataSystem.GetSingleMowMonsterTableData(id) is { } monster) Live(monster, type);
    }

    /// <summary>
    /// Half a sector is added so that each direction lies in the middle of its 45 degrees: 30 gives
    /// 52.5 / 45, so 1, and 350 wraps to 12.5, so 0. The angle should be zero or more, since %
    /// keeps the sign.
    /// </summary>
    public static DirectionIndex GetAngleIndex(float angle) => (DirectionIndex)(int)((angle + DirectionAngle / 2) % 360 / DirectionAngle);

    protected override void Dress(MowMonsterTableData monster)
    {
        assetName = monster.Animation ?? assetName;
        // Another monster may have worn this figure before.
        (curAnimName, curAnimIndex) = (MowMonsterAnimationName.none, DirectionIndex.None);
        flashEnd = 0;
        if (picture != null) picture.IsAdditive = false;
    }

    protected override void OnCreate()
    {
        spriteAnimation = SceneObject.GetComponentInTree<SpriteAnimation>(includeInactive: true);
        picture = SceneObject.GetComponentInTree<WorldSprite>(includeInactive: true);
    }

    protected override void OnCalculateAngle()
    {
        // Stands before the return below, so a flash also ends while there is no hero.
        if (flashEnd > 0 && Clock.Time >= flashEnd)
        {
            flashEnd = 0;
            picture!.IsAdditive = false;
        }
        if (spriteAnimation == null || MowPlayer.Default == null) return;
        FaceHero();
        AnimIndex = GetAngleIndex(angle);
        OnChangeAnimation(MowMonsterAnimationName.move);
    }

    protected override void OnDamageTaken(int damage)
    {
        if (picture == null) return;
        // Lit through, as by a flash.
        picture.IsAdditive = true;
        flashEnd = Clock.Time + FlashSeconds;
    }

    protected override void OnDead()
    {
        MowInGameModel.SpawnExp(Transform.Position with { Z = 0 }, enemyProp.ExpPoint);
        MowPuffs.Show(Transform.Position);
        Recycle();
        MowManager.Data.KillAllMonsterCount.Value++;
        MowManager.Data.KillMonsterCount.Value++;
    }

    private void OnChangeAnimation(MowMonsterAnimationName name)
    {
        if (name == curAnimName && AnimIndex == curAnimIndex) return;
        (curAnimName, curAnimIndex) = (name, AnimIndex);
        // Without a clip the old one stays, and none is looked for again until the name or the
        // direction changes.
        if (AnimationManager.Instance.GetClipData(assetName, ClipNames[(int)name], AnimIndex) is { } clip) spriteAnimation!.OnInit(assetName, clip);
    }
}
