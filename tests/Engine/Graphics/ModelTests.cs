/*
 * Checks how models become groups of drawings and how mesh files and cameras treat directions.
 * Most scenes come from MakeUnit, stand near the origin and are seen by a camera at z = -20;
 * Collect then fills the one list whose groups and rows are examined. The file tests put small
 * models into memory and read them through the asset lookup. The last tests need no groups: they
 * deal with the camera's own arithmetic and with the watch that runs along with the engine's
 * frames.
 */
using System.Numerics;
using System.Text;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Graphics.Models;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Tests.Graphics;

public class ModelTests : EngineTest
{
    private readonly Camera camera;
    private readonly ModelList seen = new();

    public ModelTests()
    {
        // The camera is made here because field initialisers run before the base constructor,
        // which resets the engine.
        camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.Position = new(0, 0, -20);
    }

    private static SceneObject MakeUnit(int parts)
    {
        var unit = new SceneObject("unit");
        unit.AddComponent<Model>();
        // The number is written behind the point, so the parts run from 0.1 to 0.9 and the tenth
        // is 0.10, as large as the first.
        for (var i = 0; i < parts; i++)
            Child(unit, "part" + i).AddComponent<Part>().Shape = $"ball 0.{i + 1} #FFFFFF";
        return unit;
    }

    [Fact]
    public void A_hundred_units_of_twelve_parts_are_one_drawing()
    {
        var unit = MakeUnit(12);
        // The original is the hundredth unit. The clones form a grid of ten by ten, close enough
        // for the camera to see them all.
        for (var i = 1; i < 100; i++)
            unit.Clone().Transform.Position = new(i % 10 * 0.3f, i / 10 * 0.3f, 0);

        seen.Collect(camera);

        var group = Assert.Single(seen.Groups.ToArray());
        Assert.Equal(100, group.Count);
    }

    [Fact]
    public void Cameras_leave_out_other_layers_hidden_models_and_what_lies_elsewhere()
    {
        // The units have one to four parts, so the part count tells which of them was kept.
        camera.Mask = ~Layers.Mask("Hide");
        MakeUnit(1);
        MakeUnit(2).SetLayerOfTree(Layers.Index("Hide"));
        MakeUnit(3).SetActive(false);
        MakeUnit(4).Transform.Position = new(500, 0, 0);

        seen.Collect(camera);

        Assert.Equal(1, Assert.Single(seen.Groups.ToArray()).Rig.PartCount);
    }

    [Fact]
    public void What_stands_beside_the_picture_is_kept_when_its_shadow_falls_into_it()
    {
        // This is beyond the left edge of the picture, so only the light's direction decides
        // whether the unit matters.
        MakeUnit(1).Transform.Position = new(-7, 5, 0);

        seen.Collect(camera, Vector3.Normalize(new(1, -1, 0)));
        var group = Assert.Single(seen.Groups.ToArray());
        // Nothing of it is drawn, but it is kept as a caster since the light carries its shadow to
        // the right and down.
        Assert.Equal((0, 1), (group.Count, group.CasterCount));

        seen.Collect(camera, Vector3.Normalize(new(-1, -1, 0)));
        Assert.True(seen.Groups.IsEmpty);
    }

    [Fact]
    public void A_part_that_is_switched_off_or_added_later_changes_the_picture()
    {
        var unit = MakeUnit(2);
        seen.Collect(camera);
        unit.FindChild("part0")!.SetActive(false);
        seen.Collect(camera);
        // A part that is off keeps its place with its first row at zero, so the second part still
        // begins one PartSize further on.
        Assert.Equal(Vector4.Zero, seen.Rows[Model.HeadSize]);
        Assert.NotEqual(Vector4.Zero, seen.Rows[Model.HeadSize + Model.PartSize]);

        Child(unit, "sword").AddComponent<Part>().Shape = "box 1 #FF0000";
        seen.Collect(camera);
        // The count includes the part that is off; the sword is added behind the others.
        Assert.Equal(3, seen.Groups[0].Rig.PartCount);
    }

    [Fact]
    public void A_model_of_too_many_parts_is_reported_and_shown_without_the_last_ones()
    {
        var faults = new List<string>();
        EngineLog.ErrorSink = (message, _) => faults.Add(message);
        var unit = MakeUnit(1);
        // With the one from MakeUnit this makes 300 parts, 45 more than are shown.
        for (var i = 1; i < 300; i++)
            Child(unit, "part").AddComponent<Part>().Shape = "ball 0.1 #FFFFFF";

        seen.Collect(camera);

        Assert.Equal(255, Assert.Single(seen.Groups.ToArray()).Rig.PartCount);
        // One report for the whole model, not one for each part left out.
        Assert.Single(faults);
    }

    [Fact]
    public void What_a_figure_takes_into_its_hand_flashes_with_it()
    {
        var hero = MakeUnit(2);
        var weapon = MakeUnit(1);
        seen.Collect(camera);
        // The weapon has a Model of its own and was collected once on its own, so the new parent
        // has to take effect afterwards.
        weapon.Transform.SetParent(hero.Transform);
        hero.GetComponent<Model>()!.Flash = 1;
        seen.Collect(camera);

        // The second row of a model carries the flash in W. Each group is checked at its first
        // model, so the weapon must have taken over the hero's value.
        Assert.All(seen.Groups.ToArray(), group => Assert.Equal(1, seen.Rows[group.FirstRow + 1].W));
    }

    [Fact]
    public void Mesh_files_are_read_with_their_colours_and_seen_from_the_outside()
    {
        BuiltInAssets.Files = new MemoryFiles(
            ("models/Flag.obj", "mtllib Flag.mtl\nv 0 0 1\nv 1 0 1\nv 1 1 1\nv 0 1 1\nusemtl red\nf 1 2 3 4\n"),
            ("models/Flag.mtl", "newmtl red\nKd 1 0 0\n"));

        var mesh = AssetLookup.Get<Mesh>("Flag")!;

        // The face of four corners is split into two triangles.
        Assert.Equal(6, mesh.Indices.Length);
        // Red lies in the lowest byte of the packed colour and alpha in the highest.
        Assert.All(mesh.Vertices, vertex => Assert.Equal(0xFF0000FFu, vertex.Color));
        // The file's front looks to +z, which is the viewer's side; here the viewer stands at -z.
        Assert.All(mesh.Vertices, vertex => Assert.Equal(-127, (sbyte)(vertex.Normal >> 16)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Figures_from_gltf_files_look_forward_and_keep_their_right_hand(bool isBinary)
    {
        // A triangle that looks along +z and reaches to its left, which is +x in the file; the scene puts it one up.
        const string Data = "\0\0\0\0\0\0\0\0\0\0\0\0" + "\0\0\0@\0\0\0\0\0\0\0\0" + "\0\0\0\0\0\0\0@\0\0\0\0" + "\0\0\u0001\0\u0002\0";
        // The binary form leaves out the address because its data follows in the file itself. The
        // comma belongs to the inserted text, so the JSON is valid either way.
        var uri = isBinary ? "" : $"\"uri\":\"data:application/octet-stream;base64,{Convert.ToBase64String(Encoding.ASCII.GetBytes(Data))}\",";
        // Three dollar signs mean that three braces insert a value, and the fourth one before uri
        // is a plain brace of the JSON. The binary file pads this text to 0x300 characters, the
        // length stated ahead of it, so a longer text would need new lengths there.
        var text = $$$"""
            {"buffers":[{{{{uri}}}"byteLength":42}],"bufferViews":[{"buffer":0,"byteLength":36},{"buffer":0,"byteOffset":36,"byteLength":6}],
            "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},{"bufferView":1,"componentType":5123,"count":3,"type":"SCALAR"}],
            "materials":[{"pbrMetallicRoughness":{"baseColorFactor":[1,0,0,1]}}],
            "meshes":[{"primitives":[{"attributes":{"POSITION":0},"indices":1,"material":0}]}],
            "nodes":[{"mesh":0,"translation":[0,1,0]}],"scenes":[{"nodes":[0]}]}
            """;
        // Kind, version and length of the file, then each part behind its length and kind.
        BuiltInAssets.Files = new MemoryFiles(isBinary
            ? ("models/Flag.glb", "glTF\u0002\0\0\0F\u0003\0\0" + "\0\u0003\0\0JSON" + text.PadRight(0x300) + "*\0\0\0BIN\0" + Data)
            : ("models/Flag.gltf", text));

        var mesh = AssetLookup.Get<Mesh>("Flag")!;

        // The file's left, +x, becomes -x here, and the node's translation lifts each corner by
        // one. Going through the indices also checks the order of the corners.
        Assert.Equal([new(0, 1, 0), new(-2, 1, 0), new(0, 3, 0)], mesh.Indices.Select(corner => mesh.Vertices[corner].Position));
        // Figures still look along +z after reading, unlike the OBJ mesh above, whose front is
        // turned to -z.
        Assert.All(mesh.Vertices, vertex => Assert.Equal((127, 0xFF0000FFu), ((sbyte)(vertex.Normal >> 16), vertex.Color)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_point_of_the_world_lies_on_the_ray_through_its_pixel(bool isOrthographic)
    {
        camera.IsOrthographic = isOrthographic;
        camera.Transform.Position = new(3, 12, -8);
        camera.Transform.LocalAngles = new(50, 20, 0);
        var point = new Vector3(2, 1, 4);

        var pixels = camera.WorldToScreen(point);
        var (origin, direction) = camera.ScreenToRay(new(pixels.X, pixels.Y));
        // Vectors are rows here, so the view comes first in the product and the projection second.
        var clip = Vector4.Transform(new Vector4(point, 1), camera.ToView * camera.ToPicture);

        // The cross product vanishes just when the point lies on the ray's line, at whatever
        // distance.
        Assert.Equal(0, Vector3.Cross(point - origin, direction).Length(), 3);
        // After the division by W the picture runs from -1 to 1, so adding 1 and halving gives the
        // share of the width.
        Assert.Equal(pixels.X, (clip.X / clip.W + 1) / 2 * camera.PixelSize.X, 1);
        Assert.Equal(pixels.Y, (clip.Y / clip.W + 1) / 2 * camera.PixelSize.Y, 1);
    }

    [Fact]
    public void A_watch_tells_once_when_its_object_enters_and_leaves_the_picture()
    {
        var told = new List<bool>();
        var orb = new SceneObject("orb");
        orb.AddComponent<SeenWatch>().Changed += told.Add;
        // The second frame shows that a state that lasts is not told again.
        Engine.StepFrames(2);
        orb.Transform.Position = new(100, 0, 0);
        Engine.StepFrames(2);
        // With the camera off, the orb's return to the middle is seen by nobody and must not be
        // told.
        camera.Enabled = false;
        orb.Transform.Position = default;
        Engine.StepFrames(2);

        Assert.Equal([true, false], told);
    }
}
