/*
 * Turns a pivot below a unit and spreads the added objects around it. Init makes the pivot and
 * must come before AddNewRotateAttribute, which hangs objects on it. StartRotate then registers
 * the update that turns the pivot, and the objects move along as its children. Adding or removing
 * an object shares out the angles anew and calls OnAddorMove, where a subclass can shift the
 * contents.
 */
namespace GameFramework;

/// <summary>Objects that circle a unit, spread over an angle.</summary>
public class RotateClass
{
    private readonly Action<float> update;
    private float rotateSpeed;
    private float angleRange;
    private Transform? pivot;
    private bool rotatedStarted;

    public RotateClass() => update = OnUpdate;

    protected List<Transform> rotateContentList { get; } = [];

    /// <param name="parent">The unit in the middle.</param>
    /// <param name="name">Of the object that turns.</param>
    /// <param name="rotateSpeed">Degrees a second.</param>
    /// <param name="angleRange">Degrees over which the objects are spread.</param>
    public void Init(EntityBase parent, string name, float rotateSpeed, float angleRange)
    {
        (this.rotateSpeed, this.angleRange) = (rotateSpeed, angleRange);
        pivot = new SceneObject(name).Transform;
        GameTools.SetParentNormal(pivot, parent.Transform);
    }

    public void StartRotate()
    {
        // A second start must not register the update twice.
        if (rotatedStarted) return;
        rotatedStarted = true;
        Updater.AddUpdate("RotateClass", update);
    }

    public void StopRotate()
    {
        rotatedStarted = false;
        Updater.RemoveUpdate("RotateClass", update);
    }

    public void DeInit()
    {
        StopRotate();
        pivot.OrNull()?.SceneObject.Destroy();
    }

    public void AddNewRotateAttribute(SceneObject o)
    {
        rotateContentList.Add(o.Transform);
        GameTools.SetParentNormal(o.Transform, pivot);
        RotateAttributeUpdatePosition();
    }

    public void Remove(SceneObject o)
    {
        // The object only leaves the list; it is neither destroyed nor taken off the pivot.
        if (rotateContentList.Remove(o.Transform)) RotateAttributeUpdatePosition();
    }

    protected virtual void OnAddorMove()
    {
    }

    private void RotateAttributeUpdatePosition()
    {
        // Dead objects go first, or they would be counted and leave gaps.
        rotateContentList.RemoveAll(static content => !content.IsAlive());
        // Three objects over 360 degrees stand at 0, 120 and 240; over 180 at 0, 60 and 120, so
        // the end of the range stays free.
        for (var i = 0; i < rotateContentList.Count; i++)
            rotateContentList[i].LocalRotation = Turned(angleRange / rotateContentList.Count * i);
        OnAddorMove();
    }

    private void OnUpdate(float delta)
    {
        // Worked out from the running time, not added up: 90 degrees a second gives 450 after 5
        // seconds, which Turned brings down to 90.
        if (pivot.IsAlive()) pivot.Rotation = Turned(Updater.AliveTime * rotateSpeed);
    }

    private static Quaternion Turned(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees % 360 * MathF.PI / 180);
}
