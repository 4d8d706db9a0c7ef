/*
 * Checks that one effect's exception does not cost the others their drawing: FlatOrder finds the
 * flats in the scene by itself, catches the failure and switches off the flat it came from.
 */
using Zelk.Graphics;
using Zelk.Graphics.Flats;
using Zelk.Objects;

namespace Zelk.Tests.Graphics;

public class FlatOrderTests : EngineTest
{
    [Fact]
    public void A_flat_that_fails_is_switched_off_and_the_others_are_drawn()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        var broken = new SceneObject("broken").AddComponent<Broken>();
        var sound = new SceneObject("sound").AddComponent<Counted>();

        // An exception that got out of this call would fail the test.
        new FlatOrder().Draw(camera);

        Assert.False(broken.Enabled);
        Assert.Equal(1, sound.Drawn);
    }

    private sealed class Broken : Flat
    {
        public override void Draw(DrawList list, Camera? camera) => throw new InvalidOperationException("always");
    }

    private sealed class Counted : Flat
    {
        public int Drawn { get; private set; }

        public override void Draw(DrawList list, Camera? camera) => Drawn++;
    }
}
