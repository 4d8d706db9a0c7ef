/*
 * Guards against mistaking a reused bullet for the shot it was before. A BulletBase object is
 * handed out again after its flight, so the object alone doesn't identify a shot; its Shot value
 * together with IsStill does.
 */
using System.Numerics;
using GameFramework;
using Zelk.Objects;

namespace Zelk.Battle.Tests.Skills;

/// <summary>Bullets fly many times: who remembers one means a single shot.</summary>
public sealed class ShotsUsedAgainTests : BattleTest
{
    private const int Mossling = 3001;

    [Fact]
    public void The_end_of_a_storm_cloud_spares_the_ball_of_the_next()
    {
        const float CloudSeconds = 4;
        Hero.AddSkill(5054);
        BulletBase? ball = null;
        BulletManager.Event_OnBulletSpawn += (_, bullet) => ball = bullet;
        Monster(Mossling, 5, 5).ChangeHP(Hero, -1_000_000);
        var first = ball;
        Run(CloudSeconds - 0.5f);
        Monster(Mossling, 5, 5).ChangeHP(Hero, -1_000_000);
        // The test means something only if the second cloud got the same object as the first.
        Assert.Same(first, ball);
        var shot = ball!.Shot;
        // Now 4.2 seconds have passed since the first cloud, which is over, but only 0.7 since the
        // second, whose ball must live on.
        Run(0.7f);

        Assert.True(ball.IsStill(shot));
    }

    [Fact]
    public void Light_joins_an_arrow_to_where_the_last_one_struck()
    {
        Hero.AddSkill(5092);
        Hero.SetPosition(new(0, 0, -5));
        var foe = Monster(Mossling, 0, 3);
        foe.entityData.ApplyAttributes("HPMax", 1_000_000);
        Hero.attackCtrl.Disabled = false;
        var longest = 0f;
        Run(5, () =>
        {
            // Frames without a light are skipped; in the others the distance between its two ends
            // is measured and the longest kept.
            if (All<BulletLineCtrl>.Running.FirstOrDefault() is not { } light) return;
            longest = MathF.Max(longest, Vector3.Distance(Place("BulletLineStart"), Place("BulletLineEnd")));

            Vector3 Place(string end) => light.SceneObject.FindChild(end)!.Transform.Position;
        });

        Assert.True(longest > 2, $"{longest}");
    }
}
