using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Zelk.Server.Features;
using Zelk.Server.Sessions;

namespace Zelk.Server.Players;

// A client that comes back after its line broke is told the last answers again. It knows them by the numbers of its requests, and asks
// again only for what was never carried out.
internal sealed partial class Player
{
    // More than a client has under way at once.
    private const int MostAnswers = 32;

    // Written with what the request has changed: both are there after a crash, or neither.
    private AnswerState KeepAnswer(NetworkMessageData request, Answer answer)
    {
        var state = State<AnswerState>();
        if (state.Last.Count >= MostAnswers)
            state.Last.RemoveAt(0);
        state.Last.Add(new GivenAnswer
        {
            Number = request.sequenceNumber,
            Request = (int)request.cmd,
            Body = answer.Message?.ToByteString() ?? ByteString.Empty,
            Gains = { pushes.OfType<ShowGainItemsNotify>() },
        });
        return state;
    }

    private void RepeatAnswers(Connection connection)
    {
        var state = Look<AnswerState>();
        if (state.Device != connection.DeviceId)
            return;
        foreach (var given in state.Last)
        {
            var request = new NetworkMessageData((GameProtocolNumber)given.Request, given.Number, 0, null);
            foreach (var gain in given.Gains)
                connection.Push(gain, given.Number);
            connection.Reply(request, ErrorCode.NoError, ProtocolRegistry.Find(request.cmd + 1)?.Parse(given.Body.ToByteArray()));
        }
    }

    // A client that starts anew, or on another device, counts its requests anew.
    private void ListenTo(string device, bool isReturn)
    {
        var state = State<AnswerState>();
        if (!isReturn || state.Device != device)
            state.Last.Clear();
        state.Device = device;
    }
}
