namespace GameFramework;


/// <summary>Brings hits to units.</summary>
public static class HitDelivery
{
    extension(GameLogic)
    {
        public static void SendHit_Bullet(EntityBase? target, EntityBase? source, long beforehit, HitType hittype, BulletBase bullet) { }

        public static void SendHit_Trap(EntityBase? target, long beforehit) { }

        public static void SendHit_Body(EntityBase? target, EntityBase source, long beforehit) { }

        public static void SendHit_Buff(EntityBase? target, EntityBase? source, long beforehit, Element element, int buffid) { }

        public static void SendHit_Skill(EntityBase? target, long beforehit) { }

        public static void Send_Recover(EntityBase? target, long value) { }

        public static void SendHit_Rebound(EntityBase? target, EntityBase source, HitStruct hs) { }

        public static void CreateFloatingText(EntityBase? from, EntityBase to, HitStruct hs) { }

        public static void ShowHPMaxChange(long change) { }
    }
}
