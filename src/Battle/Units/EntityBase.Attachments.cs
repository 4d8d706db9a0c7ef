namespace GameFramework;


/// <summary>What belongs to a unit and moves with it: companions, part bodies, circling objects, and the pieces it splits into.</summary>
public abstract partial class EntityBase
{
    public int divideID { get; private set; }

    public int divideCount { get; private set; }

    public int divideNum { get; private set; }

    public bool isDividing { get; private set; }

    public List<int> mBabySkillIds { get; } = [];

    public List<long> mBabyArgs { get; } = [];

    public Dictionary<int, PartBodyData> mPartBodyList { get; } = [];

    public RotateBallClass? rotateElement { get; private set; }

    public RotateClass? rotateShield { get; private set; }

    public RotateBallClass? rotateSword { get; private set; }

    public void AddBabySkillID(int id) => mBabySkillIds.Add(id);

    public void RemoveBabySkillID(int id) => mBabySkillIds.Remove(id);

    public void BabiesClone() { }

    public void SetBabyArgs(long value) => mBabyArgs.Add(value);

    public long GetBabyArgs(int index) => index >= 0 && index < mBabyArgs.Count ? mBabyArgs[index] : 0;

    public int GetBabyGroundIndex() => 0;

    public Vector3 GetBabyGroundPos(int index) => default;

    public EntityPartBodyBase? CreatePartBody(int partbodyid, Vector3 pos, float time) => null;

    public void AddRotateFollow(EntityBase entity) { }

    public void RemoveRotateFollow(EntityBase entity) { }

    public Vector3 GetRotateFollowPosition(EntityBase entity) => Position;

    public void SetRotateFollowIndex(int key, int index) { }

    public int GetRotateFollowIndex(int key) => 0;

    public void AddNewRotateElement(SceneObject o) { }

    public void AddNewRotateShield(SceneObject o) { }

    public void AddNewRotateSword(SceneObject o) { }

    public void RemoveRotateElement(SceneObject o) { }

    public void RemoveRotateShield(SceneObject o) { }

    public void RemoveRotateSword(SceneObject o) { }

    public void SetDivideData(int divideID, int divideCount, int divideNum) =>
        (this.divideID, this.divideCount, this.divideNum) = (divideID, divideCount, divideNum);

    public void PlayDividingAnimation(Vector3 endPos) { }
}
