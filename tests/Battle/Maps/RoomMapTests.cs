/*
 * Checks the text form of room maps and what a room reads from its name. RoomMapData.Parse turns
 * XML into layers of cell ids, and Save writes the layers back into XMLDocument, so a test has to
 * call Save before it reads the document. Broken input has to end in a FormatException, while a
 * room with an unusual name falls back on defaults.
 */
using GameFramework;

namespace Zelk.Battle.Tests.Maps;

public sealed class RoomMapTests : GameTest
{
    [Fact]
    public void A_map_is_read_however_its_cells_are_parted_and_written_so_that_people_can_read_it()
    {
        // Commas, blanks and line breaks part the cells in any mixture. The map needs 3 * 2 = 6
        // numbers, so the seventh, 9999, is dropped. Two waves need two layers, so the missing one
        // is added.
        var map = RoomMapData.Parse("<map width=\"3\" height=\"2\" waveCount=\"2\" waveTime=\"15\"><layer id=\"7\">0,0\r\n\r\n  3001 ,,2002 0\n0 9999</layer></map>");

        map.Save();

        Assert.Equal("\r\n        0,   0,3001,\r\n        2002,   0,   0\r\n    ", map.XMLDocument.SelectSingleNode("map/layer[1]")!.InnerText);
        Assert.Equal("2", map.XMLDocument.SelectSingleNode("map/layer[2]/@id")!.Value);
        Assert.Equal((2, 15, ""), (map.LayerCount, map.WaveTime, map.Obstacle));
    }

    [Fact]
    public void A_map_keeps_its_cells_when_it_grows_and_loses_waves_from_the_end()
    {
        var map = RoomMapData.Empty(14);
        // Row 13 and column 16 are the last cell of the map before it grows, where a wrong copy
        // would show first.
        map.GetLayerTileIDArray(0)[13, 16] = 3001;

        map.SetHeight(21);
        map.SetWaveCount(3);
        map.GetLayerTileIDArray(1)[0, 0] = 3002;
        // Drops the third layer; what was written into the second has to survive.
        map.SetWaveCount(2);
        map.Save();
        var read = RoomMapData.Parse(map.XMLDocument.OuterXml);

        Assert.Equal((21, 2, 3001, 3002), (read.Height, read.LayerCount, read.GetLayerTileIDArray(0)[13, 16], read.GetLayerTileIDArray(1)[0, 0]));
    }

    /// <summary>
    /// Wrong root, missing size, too few cells, text for a number, an outside entity and an
    /// unclosed tag all end in the same exception, so a caller needs to catch only one type. A size
    /// of 100000 by 100000 is 10,000,000,000 cells, more than an int can count.
    /// </summary>
    [Theory]
    [InlineData("<room width='1' height='1'/>")]
    [InlineData("<map width='1'/>")]
    [InlineData("<map width='100000' height='100000'/>")]
    [InlineData("<map width='1' height='1' waveCount='2000000000'/>")]
    [InlineData("<map width='2' height='1'><layer>1</layer></map>")]
    [InlineData("<map width='1' height='1'><layer>rock</layer></map>")]
    [InlineData("<!DOCTYPE map [<!ENTITY file SYSTEM 'file:///etc/hostname'>]><map width='1' height='1'><layer>&file;</layer></map>")]
    [InlineData("<map width='1' height='1'>")]
    public void What_is_no_map_is_refused(string text) => Assert.Throws<FormatException>(() => RoomMapData.Parse(text));

    [Theory]
    [InlineData("Normal_S_1_3", DifficultyLevel.Normal, RoomType.Normal, "S", 1, 3)]
    [InlineData("Hard_Wave_M_12_3", DifficultyLevel.Hard, RoomType.Wave, "M", 12, 3)]
    [InlineData("x_Boss_L_1_2_y", DifficultyLevel.Normal, RoomType.Boss, "L", 1, 2)]
    [InlineData("firstroom", DifficultyLevel.Normal, RoomType.Normal, "S", 5, 0)]
    public void A_name_tells_what_a_room_is_and_a_lost_map_leaves_it_empty(string name, DifficultyLevel difficulty, RoomType type, string size, int stage, int number)
    {
        // The stage in the name wins over the 5 given here; only "firstroom", which holds none,
        // keeps it. Words around the known parts, as in "x_Boss_L_1_2_y", are passed over.
        var room = new Room(5, 0, name);

        Assert.Equal((difficulty, type, size, stage, number), (room.DifficultyLevel, room.RoomType, room.RoomSizeString, room.StageID, room.RoomAssetIndex));
        Assert.Equal((size, 17), (Room.RoomSizeStringDict[room.RoomSize], room.Width));
    }
}
