/*
 * Keeps what hangs on a unit, each kind with its own bookkeeping. Companions are remembered as
 * skill ids, arguments and a running place number. Part bodies are made against a limit for each
 * id, and give their place back through a callback when they are removed. Circling units are
 * grouped by their table id, while circling scene objects go into one of three rings, built when
 * first needed. ForgetCompanions and StopCircling empty the companion and circling state, after
 * which it builds up again from the start.
 */
using Zelk.Templates;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>What belongs to a unit and moves with it: companions, part bodies, circling objects, and the pieces it splits into.</summary>
public abstract partial class EntityBase
{
    private const float DividingSeconds = 0.5f;

    /// <summary>
    /// Offsets from the unit, used in turn: index 7 gives 7 % 5 = 2, so the place straight behind
    /// at (0, 0, -1.5).
    /// </summary>
    private static readonly Vector3[] babyGroundPos = [new(-2, 0, 0), new(-1.5f, 0, -1.5f), new(0, 0, -1.5f), new(1.5f, 0, -1.5f), new(2, 0, 0)];

    private readonly Dictionary<int, RotateFollowData> rotateFollowList = [];
    private readonly Dictionary<int, int> rotateIndexList = [];
    private int babyGroundIndex;
    private Tween? dividing;

    /// <summary>The unit that it splits into when it dies.</summary>
    public int divideID { get; private set; }

    /// <summary>How many more times its line may split.</summary>
    public int divideCount { get; private set; }

    /// <summary>How many pieces one split makes.</summary>
    public int divideNum { get; private set; }

    /// <summary>
    /// False before any split as well, since there is no tween then.
    /// </summary>
    public bool isDividing => dividing is { IsActive: true };

    public List<int> mBabySkillIds { get; } = [];

    public List<long> mBabyArgs { get; } = [];

    /// <summary>
    /// An id without an entry here can't be made by the CreatePartBody that takes a time.
    /// </summary>
    public Dictionary<int, PartBodyData> mPartBodyList { get; } = new()
    {
        [1801] = new(1801, 10), [1802] = new(1802, 8), [1803] = new(1803, 8), [1804] = new(1804, 8), [1805] = new(1805, 8), [1806] = new(1806, 8), [1807] = new(1807, 8),
    };

    public RotateBallClass? rotateElement { get; private set; }

    public RotateClass? rotateShield { get; private set; }

    public RotateBallClass? rotateSword { get; private set; }

    public void AddBabySkillID(int id) => mBabySkillIds.Add(id);

    /// <summary>
    /// Takes out one entry only, so an id that was added twice needs two removals.
    /// </summary>
    public void RemoveBabySkillID(int id) => mBabySkillIds.Remove(id);

    public void BabiesClone()
    {
        // Goes through a copy, so the loop holds even if adding a skill changes the list; ids
        // added meanwhile are not visited.
        foreach (var id in mBabySkillIds.ToArray())
            AddPetSkill(id);
    }

    private void ForgetCompanions()
    {
        mBabySkillIds.Clear();
        mBabyArgs.Clear();
        // The next companion gets the first place again.
        babyGroundIndex = 0;
    }

    public void SetBabyArgs(long value) => mBabyArgs.Add(value);

    /// <summary>
    /// An index out of range gives 0, which a caller can't tell from a stored 0.
    /// </summary>
    public long GetBabyArgs(int index) => index >= 0 && index < mBabyArgs.Count ? mBabyArgs[index] : 0;

    /// <summary>
    /// Counts on without end; GetBabyGroundPos wraps the number round.
    /// </summary>
    public int GetBabyGroundIndex() => babyGroundIndex++;

    /// <returns>The place of a companion, counted from the unit.</returns>
    public Vector3 GetBabyGroundPos(int index) => babyGroundPos[Math.Max(index, 0) % babyGroundPos.Length];

    /// <param name="partbodyid">Its unit id, too.</param>
    /// <param name="pos">On the battle field.</param>
    /// <param name="time">Seconds to live.</param>
    /// <returns>None when there are as many as there may be.</returns>
    public EntityPartBodyBase? CreatePartBody(int partbodyid, Vector3 pos, float time)
    {
        // The limit is asked before anything is cloned, but counted only after success, so a
        // failed load uses up no place.
        if (!mPartBodyList.TryGetValue(partbodyid, out var limit) || !limit.CanAdd() || CreatePartBody(partbodyid, pos) is not { } made) return null;
        limit.Add();
        made.SetParent(this);
        // Parent and callback are set before Init, so both are there for whatever Init does.
        // Without the callback the count would not go down, and the limit would stay used up.
        made.OnRemoveEvent = OnPartBodyRemove;
        made.Init(partbodyid);
        if (time > 0) made.SetAliveTime(time);
        return made;
    }

    /// <summary>
    /// Only clones and places the body. It checks no limit and sets no parent unit, callback or
    /// Init: that is up to the caller.
    /// </summary>
    public EntityPartBodyBase? CreatePartBody(int partBodyID, Vector3 pos)
    {
        var made = AssetSystem.Load<SceneObject>("PartBodyNode" + partBodyID)?.Clone(GameNode.BattleField);
        if (made == null) return null;
        GameTools.SetParentNormal(made.Transform, GameNode.BattleField);
        // Set after the parent, because the position is local to the battle field.
        made.Transform.LocalPosition = pos;
        return made.GetComponent<EntityPartBodyBase>();
    }

    public void OnPartBodyRemove(int partbodyid) => mPartBodyList.GetValueOrDefault(partbodyid)?.Remove();

    public void AddRotateFollow(EntityBase entity)
    {
        var id = entity.unitTableData.ID;
        // The first unit of an id creates the group; later ones join it. A group stays in the list
        // when its units are removed, until StopCircling.
        if (!rotateFollowList.TryGetValue(id, out var group))
        {
            rotateFollowList[id] = group = new RotateFollowData(id);
            group.Init(this, 3, 3);
        }
        group.StartFollow();
        group.Add(entity);
    }

    /// <summary>
    /// Clears the fields too, because the AddNew methods build a ring only where there is none, and
    /// would otherwise go on using one that was shut down.
    /// </summary>
    private void StopCircling()
    {
        rotateElement?.DeInit();
        rotateShield?.DeInit();
        rotateSword?.DeInit();
        (rotateElement, rotateShield, rotateSword) = (null, null, null);
        foreach (var group in rotateFollowList.Values)
            group.DeInit();
        rotateFollowList.Clear();
    }

    public void RemoveRotateFollow(EntityBase entity) => rotateFollowList.GetValueOrDefault(entity.unitTableData.ID)?.Remove(entity);

    /// <summary>
    /// Falls back to this unit's own position when there is no group for the id.
    /// </summary>
    public Vector3 GetRotateFollowPosition(EntityBase entity) => rotateFollowList.GetValueOrDefault(entity.unitTableData.ID)?.GetPosition(entity) ?? Position;

    public void SetRotateFollowIndex(int key, int index) => rotateIndexList[key] = index;

    public int GetRotateFollowIndex(int key) => rotateIndexList.GetValueOrDefault(key);

    public void AddNewRotateElement(SceneObject o) => Circle(rotateElement ??= MakeBalls("RotateAttribute", GameConfig.GetRotateElementSpeed(), 3.5f), o);

    public void AddNewRotateShield(SceneObject o)
    {
        // Built by hand and not by MakeBalls, since this ring is a plain RotateClass and gets no
        // radius here.
        if (rotateShield == null)
        {
            rotateShield = new RotateClass();
            rotateShield.Init(this, "RotateShield", GameConfig.GetRotateShieldSpeed(), 180);
        }
        Circle(rotateShield, o);
    }

    public void AddNewRotateSword(SceneObject o) => Circle(rotateSword ??= MakeBalls("RotateSword", GameConfig.GetRotateSwordSpeed(), 0.3f), o);

    public void RemoveRotateElement(SceneObject o) => rotateElement?.Remove(o);

    public void RemoveRotateShield(SceneObject o) => rotateShield?.Remove(o);

    public void RemoveRotateSword(SceneObject o) => rotateSword?.Remove(o);

    public void SetDivideData(int divideID, int divideCount, int divideNum) =>
        (this.divideID, this.divideCount, this.divideNum) = (divideID, divideCount, divideNum);

    /// <summary>Flies to its own place after a split.</summary>
    public void PlayDividingAnimation(Vector3 endPos)
    {
        // Kept so that isDividing can tell whether the flight is still going on.
        dividing = Transform.MoveTo(endPos, DividingSeconds).Ease(Ease.Linear);
    }

    private RotateBallClass MakeBalls(string name, float speed, float radius)
    {
        var ring = new RotateBallClass();
        ring.Init(this, name, speed, 180);
        ring.SetRadius(radius);
        return ring;
    }

    /// <summary>
    /// Starts the ring on each add, not just the first, and before the object joins it.
    /// </summary>
    private static void Circle(RotateClass ring, SceneObject o)
    {
        ring.StartRotate();
        ring.AddNewRotateAttribute(o);
    }
}
