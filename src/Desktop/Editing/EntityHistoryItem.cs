/*
 * Shows one entry of the placement history as a numbered button with an anchor button beside it.
 * Setting Index or IsSelected writes straight through to the label or the button's colour, so the
 * controls must be in place before either is set. The anchor button is wired in OnCreated and
 * flips IsAnchored with each click.
 */
using GameFramework;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Maths;
using Zelk.Texts;

namespace Zelk.Desktop.Editing;

/// <summary>A thing that was placed before: it can be chosen again, and anchored to keep its place in the list.</summary>
public sealed class EntityHistoryItem : BindableBehaviour
{
    private static readonly Color AnchoredColor = new(0, 0.5f, 0);
    private static readonly Color UnanchoredColor = new(0.5f, 0.5f, 0.5f);
    private static readonly Color SelectedColor = new(0, 1, 0);

    private Button itemButton = null!;
    private Label indexText = null!;
    private Button anchorButton = null!;

    public int Index
    {
        get;
        set
        {
            field = value;
            indexText.Text = $"{value}";
        }
    }

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            itemButton.GetComponent<Image>()!.Color = value ? SelectedColor : Color.White;
        }
    }

    /// <summary>
    /// Setting this directly leaves the anchor button's colour as it was; only the click handler
    /// changes both.
    /// </summary>
    public bool IsAnchored { get; set; }

    public void OnAnchoredButtonClick()
    {
        IsAnchored = !IsAnchored;
        anchorButton.GetComponent<Image>()!.Color = IsAnchored ? AnchoredColor : UnanchoredColor;
    }

    protected override void OnCreated() => anchorButton.OnClick.AddListener(OnAnchoredButtonClick);
}
