using Zelk.Controls;
using Zelk.Templates;

namespace GameFramework;

/// <summary>The ways to everything that is paid for or claimed, a view for each kind. The table says which, and in what order.</summary>
public sealed class VevozTreasuryUI : BaseUI
{
    private readonly Dictionary<int, TreasuryInnerBaseItem> childObjectDic = [];
    private Button closeButton = null!;
    private ListView listView = null!;
    private int mIndex;
    private bool mPlayAnim = true;
    private bool mExcete;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        listView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            if (TableDataSystem.GetSingleTreasury_Treasury(index + 1) is not { } tableData) return;
            if (!childObjectDic.TryGetValue(tableData.ID, out var view))
            {
                if (AssetSystem.Load<TreasuryInnerBaseItem>(tableData.PrefabName) is not { } template) return;
                childObjectDic[tableData.ID] = view = template.Clone(row.Transform);
                view.SceneObject.Name = index.ToString();
            }
            row.GetComponent<TreasuryItem>()!.Refresh(tableData, view);
        };
    }

    public override void OnShow() => TopBars.Show(diamond: true, coin: true);

    public override void OnHide()
    {
        TopBars.Revert();
        listView.MoveToTargetPosition(0, true);
    }

    /// <summary>Brings a view to the top, with the next frame.</summary>
    /// <param name="index">Its place in the table.</param>
    /// <param name="playAnim">Whether the list glides there.</param>
    public void Init(int index, bool playAnim) => (mIndex, mPlayAnim, mExcete) = (index, playAnim, true);

    protected override void OnUpdate()
    {
        if (!mExcete) return;
        mExcete = false;
        listView.Refresh(TableDataSystem.GetAllTreasury_Treasury().Count, true);
        if (mPlayAnim) listView.MoveToTargetPositionAnimated(mIndex, true);
        else listView.MoveToTargetPosition(mIndex, true);
    }
}
