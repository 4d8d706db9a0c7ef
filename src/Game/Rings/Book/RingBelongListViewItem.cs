/*
 * Fills one row of the ring book with a card for each ring of its people. Init first clones the
 * cards that are lacking, then Refresh assigns the rings and hides spare cards, so a row can be
 * reused for another index.
 */
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The rings of one people.</summary>
public sealed class RingBelongListViewItem : ListViewItem
{
    /// <summary>
    /// The titles must follow in row order: index 2 takes 1120814.
    /// </summary>
    private const int FirstTitle = 1120812;

    private readonly List<RingBookItem> magicRingBookItems = [];
    private Label titleText = null!;
    private RingBookItem magicRingBookTemplate = null!;

    public void Init(int index)
    {
        EnsureCreated();
        // A row with 3 cards that needs 5 gains 2; one that needs 2 gains none.
        for (var count = MagicRingBookUI.RingsOf(index).Count; magicRingBookItems.Count < count;)
            magicRingBookItems.Add(magicRingBookTemplate.SceneObject.Clone(magicRingBookTemplate.Transform.Parent).GetComponent<RingBookItem>()!);
        magicRingBookTemplate.SceneObject.SetActive(false);
        Refresh(index);
    }

    public void Refresh(int index)
    {
        var rings = MagicRingBookUI.RingsOf(index);
        for (var i = 0; i < magicRingBookItems.Count; i++)
        {
            magicRingBookItems[i].SceneObject.SetActive(i < rings.Count);
            if (i < rings.Count) magicRingBookItems[i].Init(rings[i]);
        }
        TextSystem.SetText(titleText, FirstTitle + index);
    }

    // The list says how large each row is.
    public override void ComputeItemSize() { }
}
