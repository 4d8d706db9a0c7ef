namespace Kit.UI.Comp;

/// <summary>Makes objects as high as the active children that are stacked in them, and its own object as high as the last of them.</summary>
public sealed class CalSize : Component
{
    [Authored] private List<RectTransform> stacks = [];

    /// <summary>For each of the stacks: what is free at its ends, and before each child.</summary>
    [Authored] private Vector2[] gaps = [];

    public float height { get; private set; }

    /// <summary>From the inside out: an outer one sees the new height of those before it.</summary>
    public List<Box> boxs => field ??= [.. stacks.Select((stack, i) => new Box { trs = stack, padding = GapOf(i).X, spaceing = GapOf(i).Y })];

    public void Cal()
    {
        var own = (RectTransform)Transform;
        SetHeight(own, 0);
        foreach (var box in boxs)
            height = CalBox(box);
        SetHeight(own, height);
    }

    public float CalBox(Box box)
    {
        box.height = box.padding;
        foreach (var child in box.trs.Children)
        {
            if (!child.SceneObject.IsActive) continue;
            child.GetComponent<LayoutItem>()?.Refresh();
            box.height += box.spaceing + ((RectTransform)child).Height;
        }
        SetHeight(box.trs, box.height);
        return box.height;
    }

    public void SetHeight(RectTransform trs, float height) => trs.Height = height;

    private Vector2 GapOf(int index) => index < gaps.Length ? gaps[index] : default;

    public sealed class Box
    {
        public RectTransform trs = null!;
        public float padding;
        public float spaceing;
        public float height;
    }
}
