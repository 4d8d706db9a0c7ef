namespace GameFramework;


/// <summary>Objects that circle a unit.</summary>
public class RotateClass
{
    public void Init(EntityBase parent, string name, float rotateSpeed, float angleRange) { }

    public void StartRotate() { }

    public void StopRotate() { }

    public void DeInit() => StopRotate();

    public void AddNewRotateAttribute(SceneObject o) { }

    public void Remove(SceneObject o) { }

    public virtual void OnAddorMove() { }
}
