/*
 * Builds a HitStruct for each kind of attack and hands it to the target's ReceiveHit, which deals
 * with it at once. The senders differ in the source type, which picks the rules of defence, and in
 * whether a source or a bullet goes along. Damage is passed as a negative amount. The floating
 * numbers that ReceiveHit asks for are made here as well.
 */
namespace GameFramework;

/// <summary>Brings hits to units. A target that is missing gets none.</summary>
public static class HitDelivery
{
    extension(GameLogic)
    {
        // A positive amount is healing, whatever kind the caller names; 0 keeps the kind.
        public static HitStruct GetHitStruct(EntityBase? source, long beforehit, HitType hittype, BulletBase? bullet, HitSourceType sourcetype, Element element = Element.None,
            int buffid = 0) => new()
        {
            source = source, before_hit = beforehit, type = beforehit > 0 ? HitType.RecoverHP : hittype, bullet = bullet, sourcetype = sourcetype, element = element, buffid = buffid,
        };

        public static void SendHit_Bullet(EntityBase? target, EntityBase? source, long beforehit, HitType hittype, BulletBase bullet) =>
            target?.ReceiveHit(GameLogic.GetHitStruct(source, beforehit, hittype, bullet, HitSourceType.eBullet));

        // With no source, a trap can't miss and nothing is thrown back.
        public static void SendHit_Trap(EntityBase? target, long beforehit) =>
            target?.ReceiveHit(GameLogic.GetHitStruct(null, beforehit, HitType.Normal, null, HitSourceType.eTrap));

        public static void SendHit_Body(EntityBase? target, EntityBase source, long beforehit)
        {
            // Zero or more is dropped, so a touch can't heal.
            if (beforehit < 0) target?.ReceiveHit(GameLogic.GetHitStruct(source, beforehit, HitType.Normal, null, HitSourceType.eBody));
        }

        // An id of 1 or more makes ReceiveHit change health through ChangeHPMust.
        public static void SendHit_Buff(EntityBase? target, EntityBase? source, long beforehit, Element element, int buffid) =>
            target?.ReceiveHit(GameLogic.GetHitStruct(source, beforehit, HitType.Normal, null, HitSourceType.eBuff, element, buffid));

        /// <param name="target">Who is hit.</param>
        /// <param name="beforehit">How hard; negative.</param>
        /// <param name="source">Whose kill it is, if the target falls.</param>
        public static void SendHit_Skill(EntityBase? target, long beforehit, EntityBase? source = null) =>
            target?.ReceiveHit(GameLogic.GetHitStruct(source, beforehit, HitType.Normal, null, HitSourceType.eSkill));

        // ReceiveHit takes a value above 0 as it is; a negative one changes nothing.
        public static void Send_Recover(EntityBase? target, long value) =>
            target?.ReceiveHit(new HitStruct { before_hit = value, type = HitType.RecoverHP, sourcetype = HitSourceType.eRecover });

        /// <summary>Throws a blow back at whoever dealt it.</summary>
        public static void SendHit_Rebound(EntityBase? target, EntityBase source, HitStruct hs) =>
            target?.ReceiveHit(GameLogic.GetHitStruct(source, hs.before_hit, HitType.Rebound, null, hs.sourcetype));

        /// <summary>Shows a hit as a number above the unit; a critical one of the hero shakes the camera.</summary>
        public static void CreateFloatingText(EntityBase? from, EntityBase to, HitStruct hs)
        {
            var isHerosCrit = from is EntityHero && hs is { type: HitType.Crit, sourcetype: HitSourceType.eBullet or HitSourceType.eBody };
            if (isHerosCrit) SoundSystem.PlayOneShot("Battle_Crit");
            // Hidden numbers also rule out the camera's shake, but the sound has been started by
            // then.
            if (!SettingModel.DamageVisible) return;
            FloatingText.GetOne()?.Init(to, hs);
            if (isHerosCrit) CameraControl.Instance?.MapCameraShake(CameraShakeType.Crit);
        }

        public static void ShowHPMaxChange(long change)
        {
            // Only shows the change; health is not touched. A change of 0 counts as a decrease,
            // and without a hero nothing shows.
            if (BattleManager.HeroEntity is { } hero)
                GameLogic.CreateFloatingText(null, hero, new HitStruct { real_hit = change, type = change > 0 ? HitType.HPMaxIncrease : HitType.HPMaxDecrease });
        }
    }
}
