/*
 * Shows one language in a list row and reports a tap on it. Setting LanguageTableData also writes
 * the name, or an empty text for null. The event passes the row itself, so a listener reads the
 * language that the row holds at that moment, even after reuse.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A language, in its own words.</summary>
public sealed class LanguageItem : ListViewItem
{
    private Button button = null!;
    private SceneObject selectedObj = null!;
    private Label languageText = null!;

    public event Action<LanguageItem>? Event_OnClick;

    public LanguageTableData? LanguageTableData
    {
        get;
        set
        {
            field = value;
            languageText.Text = value?.displayName ?? "";
        }
    }

    public void SetSelected(bool isSelected) => selectedObj.SetActive(isSelected);

    protected override void OnCreated()
    {
        base.OnCreated();
        button.OnClick.AddListener(() => Event_OnClick.Raise(this));
    }
}
