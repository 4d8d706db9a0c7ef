/*
 * Shows the panel of patrol bonuses in a window without the top bars, which return when it hides,
 * and fills it anew at each showing and after a change of language.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>What makes patrol boxes fuller and patrols stronger.</summary>
public sealed class PatrolBoxUI : BaseUI
{
    private Button closeUIButton = null!;
    private PatrolAdditionPanel patrolAdditionPanel = null!;

    public override void OnCreate() => closeUIButton.OnClick.AddListener(Close);

    public override void OnShow()
    {
        TopBars.Hide();
        patrolAdditionPanel.Init();
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => patrolAdditionPanel.Init();
}
