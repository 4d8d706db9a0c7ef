/*
 * Gives the sections of a tip their text lines and a button that folds them away. A derived
 * section calls AddRow from its RefreshPanel; the rows come from one pool for all sections, and
 * shownRows records which of them this section holds, so that ClearRows returns no others. AddRow
 * only appends, so ClearRows has to run before a section is filled again, as EquipSections does
 * before it recycles one.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>A section of an equipment tip: lines that can be folded away.</summary>
public abstract class TipsChildBasePanel : BindableBehaviour
{
    private static BehaviourPool<TipsAttrItem>? rows;

    private readonly List<TipsAttrItem> shownRows = [];

    [Authored] private Color textColor = ColorUtil.ToColor("#F1ECFF");
    private Button? collectButton;
    protected RectTransform baseAttrParent = null!;
    private bool isCollect;

    /// <summary>
    /// Once the registered action has run, the next use of pool loads the template and builds a new
    /// pool.
    /// </summary>
    static TipsChildBasePanel() => Statics.Register(typeof(TipsChildBasePanel), static () => rows = null);

    /// <summary>The lines of all sections.</summary>
    public static BehaviourPool<TipsAttrItem> pool => rows ??= new(AssetSystem.Load<TipsAttrItem>("TipsAttrItem")!, GameNode.PoolRoot);

    public abstract void RefreshPanel(PropsEquipData data);

    /// <summary>Gives its lines back.</summary>
    public void ClearRows()
    {
        foreach (var row in shownRows)
            pool.RecycleInstance(row);
        shownRows.Clear();
    }

    public void OnClickCollectButton()
    {
        isCollect = !isCollect;
        ShowFold();
    }

    /// <summary>Adds a line behind those that are there.</summary>
    protected TipsAttrItem AddRow(string text)
    {
        var row = pool.GetInstance();
        row.Transform.SetParent(baseAttrParent);
        row.Refresh(text, textColor);
        shownRows.Add(row);
        return row;
    }

    protected override void OnCreated()
    {
        collectButton?.OnClick.AddListener(OnClickCollectButton);
        ShowFold();
    }

    private void ShowFold()
    {
        baseAttrParent.SceneObject.SetActive(!isCollect);
        // A scale of -1 mirrors the button sideways while the lines are folded.
        if (collectButton != null) collectButton.Transform.LocalScale = new(isCollect ? -1 : 1, 1, 1);
    }
}
