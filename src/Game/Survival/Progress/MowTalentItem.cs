using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A level of talents: three that add, and one that multiplies them.</summary>
public sealed class MowTalentItem : ListViewItem
{
    private const int LevelText = 1060021;

    private Label Level = null!;

    /// <summary>In the order of the talents, the multiplying one last.</summary>
    [Authored] public List<MowTalentButtonItem> MowTalentButtonItemList { get; set; } = [];

    public void OnRefreshMowTalentItemUI(int level, OrderedDictionary<int, MowTalentData> talents, Action<int> callback)
    {
        Level.Text = TextSystem.Format(LevelText, level);
        var isSpecialActive = MowTalentModel.IsSpecialActive(talents);
        for (var i = 0; i < MowTalentButtonItemList.Count; i++)
        {
            MowTalentButtonItemList[i].SceneObject.SetActive(i < talents.Count);
            if (i < talents.Count) MowTalentButtonItemList[i].OnRefreshMowTalentButtonItemUI(talents.GetAt(i).Value, callback, isSpecialActive);
        }
    }
}
