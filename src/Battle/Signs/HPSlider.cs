/*
 * Shows one unit's health and shield and hangs over its head. Init binds the bar to a unit and
 * fills it at once; after that the values change only when Refresh is called, while each late
 * update moves the bar and shrinks the strip of lost health. DeInit unbinds it, after which
 * Refresh and the updates do nothing.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The bar above a unit: its health, and the shield over it.</summary>
public sealed class HPSlider : BindableBehaviour
{
    private const float LossStays = 0.25f;
    private const float LossPerSecond = 0.9f;

    private EntityBase? entity;
    private Label? hpText;
    private ImageFillProgressBar fgProgressBar = null!;
    private SceneObject fgShield = null!;
    private ImageFillProgressBar fgShieldProgressBar = null!;

    /// <summary>What the last blows have taken; it stays a moment longer than the health.</summary>
    private Image? loss;

    private float lossStart;

    public void Init(EntityBase entity)
    {
        // Lets go of the unit before, so that its event no longer reaches a bar that now shows
        // another.
        DeInit();
        this.entity = entity;
        if (entity.IsPlayer) entity.Event_OnMaxHPChanged += OnMaxHPUpdate;
        Refresh(true);
        Follow();
    }

    public void DeInit()
    {
        // Done for any unit, since removing a handler that was never added has no effect.
        if (entity != null) entity.Event_OnMaxHPChanged -= OnMaxHPUpdate;
        entity = null;
    }

    public void Refresh() => Refresh(false);

    /// <param name="instant">Jumps there, as a bar that was just taken.</param>
    public void Refresh(bool instant)
    {
        if (entity == null) return;
        var (health, shield) = (entity.entityData.GetHPPercent(), entity.entityData.GetShieldPercent());
        hpText?.SetText($"{entity.entityData.CurrentHP}");
        fgShield.SetActive(shield > 0);
        if (instant)
        {
            fgProgressBar.Stop();
            fgShieldProgressBar.Stop();
            fgProgressBar.SetProgressInstant(health);
            fgShieldProgressBar.SetProgressInstant(shield);
            if (loss != null) loss.FillAmount = health;
            return;
        }
        // Must come before the new health is set. The wait starts only if no loss is showing yet,
        // so a second blow during the melt doesn't hold it up again.
        if (loss != null && loss.FillAmount <= fgProgressBar.Progress) lossStart = Clock.Time + LossStays;
        fgProgressBar.Progress = Math.Clamp(health, 0, 1);
        fgShieldProgressBar.Progress = Math.Clamp(shield, 0, 1);
    }

    public void ShowHP(bool show) => SceneObject.SetActive(show);

    // After the camera has found its place.
    protected override void OnLateUpdate()
    {
        if (entity == null) return;
        Follow();
        MeltLoss();
        // No number covers the hero's.
        if (entity.IsPlayer) Transform.SiblingIndex = int.MaxValue;
    }

    private void Follow() => ((RectTransform)Transform).AnchoredPosition = Utils.World2UIPos(entity!.mountNode.headTop.Position);

    private void MeltLoss()
    {
        if (loss == null || loss.FillAmount == fgProgressBar.Progress) return;
        // Healing past the strip pulls it up at once. Otherwise it shrinks after the wait, so a
        // gap of 0.45 takes about 0.5 seconds, and Math.Max stops it exactly at the health.
        if (loss.FillAmount < fgProgressBar.Progress) loss.FillAmount = fgProgressBar.Progress;
        else if (Clock.Time > lossStart) loss.FillAmount = Math.Max(fgProgressBar.Progress, loss.FillAmount - LossPerSecond * Clock.Delta);
    }

    private void OnMaxHPUpdate(long before, long after)
    {
        // The difference is positive for a gain: 100 to 130 reports 30.
        GameLogic.ShowHPMaxChange(after - before);
        Refresh(false);
    }
}
