/*
 * Draws one dungeon of the list and passes on its click. DungeonUI calls Show at each refresh of
 * the row, and the click event hands over the row itself, so the listener reads the Data of that
 * moment.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A dungeon in the list, with what it holds and what an entry costs now.</summary>
public sealed class DungeonUIItem : ListViewItem
{
    private readonly List<PropsBasicItem> propItemArr = [];
    private Image bg = null!;
    private Label nameText = null!;
    private SceneObject propItems = null!;
    private Button button = null!;
    private SceneObject lockObj = null!;
    private SceneObject freeObj = null!;
    private SceneObject ticketObj = null!;
    private SceneObject adObj = null!;

    public event Action<DungeonUIItem>? ItemClickEvent;

    public DungeonModel.ItemData? Data { get; private set; }

    public void Show(DungeonModel.ItemData data)
    {
        // Set before the early return, so a click refers to the new dungeon even if it has no
        // table row and nothing is redrawn.
        Data = data;
        if (data.DefaultTable is not { } row) return;
        bg.Sprite = SpriteAtlasSystem.GetSprite(row.Pic, AtlasName.DaliyDungeonAtlas);
        nameText.Text = TextSystem.GetText(row.NameText);
        DungeonEntryMarks.Show(data, lockObj, freeObj, adObj, ticketObj);
        // The views are fixed in number. With 4 views and 2 rewards the last two are hidden;
        // rewards beyond the views aren't drawn.
        for (var i = 0; i < propItemArr.Count; i++)
        {
            propItemArr[i].SceneObject.SetActive(i < row.Reward.Length);
            if (i < row.Reward.Length) propItemArr[i].Data = PropsBasicData.GetOne(row.Reward[i].id);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        button.OnClick.AddListener(() => ItemClickEvent.Raise(this));
        propItems.GetComponentsInTree(propItemArr, includeInactive: true);
    }
}
