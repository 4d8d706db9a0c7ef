/*
 * Lists the valid languages and sets the selected one when the change button is pressed. Opening
 * the panel selects the current language, and a tap on a row only moves the selection. Both go
 * through Select, which refreshes the list so that its rows compare their ID with the selected
 * one.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The languages that the game speaks. The screens follow a change at once.</summary>
public sealed class LanguagePanel : BindableBehaviour
{
    private Button mask = null!;
    private Button closeButton = null!;
    private ListView languageListView = null!;
    private Button changeLanguageButton = null!;
    private LanguageTableData? selected;

    protected override void OnCreated()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        changeLanguageButton.OnClick.AddListener(() =>
        {
            // Selecting the current language again sets nothing, and neither does an empty
            // selection. The panel stays open in each case.
            if (selected != null && selected.ID != SettingModel.CurrentLanguage?.ID) SettingModel.SetLanguage(selected);
        });
        languageListView.Event_OnCreateScrollViewItem += row => row.GetComponent<LanguageItem>()!.Event_OnClick += item => Select(item.LanguageTableData);
        languageListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            var item = row.GetComponent<LanguageItem>()!;
            item.LanguageTableData = TextSystem.ValidLanguageList[index];
            item.SetSelected(item.LanguageTableData.ID == selected?.ID);
        };
    }

    /// <summary>
    /// If the current language isn't in the list, the selection is null, no row is marked and the
    /// change button does nothing until a row is tapped.
    /// </summary>
    protected override void OnEnabled() =>
        Select(TextSystem.ValidLanguageList.FirstOrDefault(static language => language.ID == SettingModel.CurrentLanguage?.ID));

    private void Select(LanguageTableData? language)
    {
        selected = language;
        languageListView.Refresh(TextSystem.ValidLanguageList.Count);
    }

    private void Hide() => SceneObject.SetActive(false);
}
