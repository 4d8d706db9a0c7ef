using Zelk.Controls;

namespace GameFramework;

/// <summary>Has a tap beside a panel do what its close button does, whatever that is. The panel stands beside this object.</summary>
public sealed class MaskCloseComponent : BindableBehaviour
{
    private Button mask = null!;

    protected override void OnStarted()
    {
        mask.OnClick.RemoveAllListeners();
        if (Transform.Parent is { } parent && Child(parent, "Panel") is { } panel && Child(panel, "CloseButton")?.SceneObject.GetComponent<Button>() is { } closeButton)
            mask.OnClick.AddListener(closeButton.OnClick.Invoke);
    }

    private static Transform? Child(Transform parent, string name)
    {
        foreach (var child in parent.Children)
            if (child.SceneObject.Name == name)
                return child;
        return null;
    }
}
