using Zelk.Canvases;

namespace GameFramework;

/// <summary>A row of the treasury. The view on it is made once and goes from row to row as the list scrolls.</summary>
public sealed class TreasuryItem : ListViewItem
{
    internal const string Atlas = "VevozTreasuryAltas";

    private Image image_Bg = null!;
    private TreasuryInnerBaseItem? oldItemObj;

    public void Refresh(Treasury_Treasury tableData, TreasuryInnerBaseItem childObject)
    {
        // Another row may have taken it meanwhile.
        if (oldItemObj != null && oldItemObj.Transform.Parent == Transform) oldItemObj.SceneObject.SetActive(false);
        image_Bg.Sprite = SpriteAtlasSystem.GetSprite(tableData.BGName, Atlas);
        childObject.Transform.SetParent(Transform);
        childObject.Transform.LocalPosition = default;
        childObject.Transform.LocalScale = System.Numerics.Vector3.One;
        childObject.SceneObject.SetActive(true);
        childObject.RefreshItem(tableData);
        oldItemObj = childObject;
    }
}
