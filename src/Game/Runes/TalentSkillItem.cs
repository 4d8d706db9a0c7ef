/*
 * Paints a rune at a numbered place, with one picture for the active state and another for the
 * inactive one, and reports taps through Event_OnClickItem. Show creates the item if needed and
 * may be called again for each change. The selection mark is apart from it and changes only
 * through SetSelected.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A rune in its place, whether it is awake or not.</summary>
public class TalentSkillItem : BindableBehaviour
{
    private SceneObject activeParent = null!;
    private Image skillIcon = null!;
    private Image emptySkillIcon = null!;
    private Label skillLevel = null!;
    private Label skillName = null!;
    private Image selectFlag = null!;
    private Button selectButton = null!;

    public event Action<TalentSkillItem>? Event_OnClickItem;

    /// <summary>Its place, from 1.</summary>
    public int IndexID { get; private set; }

    public RectTransform Place => skillIcon.Rect;

    public void Show(int index, int firstName, bool isActive, string level)
    {
        EnsureCreated();
        // Callers count from 0, while pictures and tap handlers use the place from 1.
        IndexID = index + 1;
        // The names stand in a row: index 2 with 1110101 gives 1110103.
        skillName.Text = TextSystem.GetText(firstName + index);
        skillIcon.Enabled = isActive;
        activeParent.SetActive(isActive);
        emptySkillIcon.Enabled = !isActive;
        skillLevel.Text = level;
        // Both pictures are set each time; which one is seen depends only on Enabled above.
        skillIcon.Sprite = PictureOf(IndexID, isActive: true);
        emptySkillIcon.Sprite = PictureOf(IndexID, isActive: false);
    }

    public void SetSelected(bool isSelected) => selectFlag.Enabled = isSelected;

    internal static Zelk.Graphics.Sprite? PictureOf(int place, bool isActive) =>
        SpriteAtlasSystem.GetSprite(string.Format(isActive ? SpriteName.TalentActiveIcon : SpriteName.TalentInActiveIcon, place), AtlasName.RunesAtlas);

    protected override void OnCreated()
    {
        // Starts without a mark, whatever the scene was saved with.
        selectFlag.Enabled = false;
        selectButton.OnClick.AddListener(() => Event_OnClickItem.Raise(this));
    }
}
