/*
 * Fills one row of a halo list with its text and shows `own` only for a reached level.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A level of a halo.</summary>
public sealed class HaloRow : ListViewItem
{
    private Image own = null!;
    private Label text = null!;

    public void Show(string line, bool isReached)
    {
        text.Text = line;
        own.SceneObject.SetActive(isReached);
    }
}
