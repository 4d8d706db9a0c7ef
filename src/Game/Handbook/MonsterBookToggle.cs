using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The tab of a game mode: open, locked, or with the cups that it still asks for.</summary>
public sealed class MonsterBookToggle : BindableBehaviour
{
    private Image lock1 = null!;
    private SceneObject unlock = null!;
    private Label unlockValue = null!;

    public void Refresh(int mode)
    {
        EnsureCreated();
        var status = GamePlaySystem.GetStatus(mode);
        lock1.Enabled = status is not (GamePlayItem.Status.Unlock or GamePlayItem.Status.ShowCup);
        unlock.SetActive(status == GamePlayItem.Status.ShowCup);
        unlockValue.Text = status == GamePlayItem.Status.ShowCup ? $"{GamePlaySystem.GetGamePlay(mode)?.TableData.Unlock}" : "";
        GetComponent<ToggleButton>()!.Interactable = status == GamePlayItem.Status.Unlock;
    }
}
