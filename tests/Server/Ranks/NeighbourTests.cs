using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>The game's own people, whom a lonely player finds in the rankings.</summary>
public class NeighbourTests : ServerTest
{
    private const int Stages = 1;

    private protected override LocalServerOptions Options => base.Options with { HasNeighbours = true };

    [Fact]
    public async Task Neighbours_lead_the_ranking_and_leave_the_champions_place_to_players()
    {
        var player = await Player();
        Assert.Equal("Fernsong", (await player.Ask<RankListResp>(new RankListReq { RankId = Stages })).Rank.RankInfo[0].ShowInfo.Name);
        var goal = Assert.Single((await player.Ask<ChampionInfoResp>(GameProtocolNumber.CmdChampionInfoReq)).ChampionInfos);
        Assert.Equal((0, ""), (goal.Id, goal.Info.Name));
    }

    [Theory]
    [InlineData("Fernsong", ErrorCode.NameRepeat)]
    [InlineData("fernSong", ErrorCode.NameRepeat)]
    [InlineData("Fernsongs", ErrorCode.NoError)]
    public async Task Nobody_takes_the_name_of_a_neighbour(string name, ErrorCode code) =>
        Assert.Equal(code, await (await Player()).Code(new UpdateNickNameReq { NickName = name }));
}
