using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Desktop.Playing;
using Zelk.Tables;

namespace Zelk.Game.Tests.Campaign;

public sealed class GiftTests
{
    [Fact]
    public void Who_took_the_first_gifts_earlier_asks_for_those_that_follow()
    {
        TableDataSystem.LoadAllTableData();
        var asked = new List<IMessage>();
        new Gifts(request =>
        {
            asked.Add(request);
            return false;
        }).Take();
        Assert.Equal(TableDataSystem.GetAllStage_Award().Select(static row => row.ID), asked.OfType<ChapterAwardReceiveReq>().Select(static request => request.ChapterAwardId));
    }
}
