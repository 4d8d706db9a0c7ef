namespace GameFramework;

/// <summary>Circling objects with two ends, "0" and "1", one on each side of the unit.</summary>
public sealed class RotateBallClass : RotateClass
{
    private float radius;

    public void SetRadius(float radius) => this.radius = radius;

    protected override void OnAddorMove()
    {
        foreach (var content in rotateContentList)
            foreach (var end in content.Children)
                if (end.SceneObject.Name is "0" or "1")
                    end.LocalPosition = end.LocalPosition with { X = end.SceneObject.Name == "0" ? radius : -radius };
    }
}
