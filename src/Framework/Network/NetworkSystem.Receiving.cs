using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;

namespace GameFramework;

public static partial class NetworkSystem
{
    private static void ReceiveData(byte[] bytes)
    {
        (sendHeartbeatTimer, heartbeatTimeoutCount) = (0, 0);
        var isSound = messageTool.Decode(bytes, out var frames);
        foreach (var frame in frames)
        {
            // One frame that fails takes none of the others with it.
            try
            {
                Receive(frame);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
        if (isSound) return;
        logger.E(messageTool.Fault);
        Disconnect("数据异常");
    }

    private static void Receive(NetworkMessageData frame)
    {
        if (frame.cmd == GameProtocolNumber.CmdHeartBeatResp)
        {
            if (CanPrintLog(frame.cmd)) logger.I("收到心跳");
            return;
        }
        if (!frame.isSucceed) ReportError(frame);
        var isPush = serverPushCallbackDict.TryGetValue(frame.cmd, out var pushCallback);
        // Who asked was told that there is no answer; the next request of this kind must not get it.
        if (!isPush && givenUp.Remove(frame.sequenceNumber)) return;
        var data = isPush ? new NetworkGameData { reqCMD = frame.cmd, callback = pushCallback } : TakePending(frame.cmd);
        if (data == null)
        {
            // Pushes whose feature is not there yet are no fault.
            if (ProtocolRegistry.Find(frame.cmd) is { IsPush: true }) logger.I("收到了 respCMD: " + frame.cmd);
            else logger.E($"找不到 cmd: {frame.cmd} 对应的NetworkGameData");
            return;
        }
        Read(frame, data);
        if (CanPrintLog(frame.cmd)) logger.I($"收到了 respCMD: {frame.cmd} message: {data.message} code：{frame.responseCode}");
        OnAfterReceived.Raise(data.reqCMD, data.respCMD, frame.sequenceNumber);
        data.callback?.Invoke(data);
    }

    private static void Read(NetworkMessageData frame, NetworkGameData data)
    {
        data.respCMD = frame.cmd;
        data.responseCode = frame.responseCode;
        try
        {
            data.message = ProtocolRegistry.Find(frame.cmd)?.Parse(frame.data);
        }
        catch (InvalidProtocolBufferException exception)
        {
            logger.E($"{frame.cmd}: {exception.Message}");
            data.message = ProtocolRegistry.Find(frame.cmd)?.Parse(null);
            // A refusal counts by its code, whatever its body says.
            if (!frame.isSucceed) return;
            data.responseCode = NotAnswered;
            // Without its answer a request leads nowhere, but the game goes on without a push.
            if (data.reqCMD != data.respCMD) Disconnect("数据异常");
        }
    }

    // The oldest request that waits for this number gets it, whatever the sequence number says.
    private static NetworkGameData? TakePending(GameProtocolNumber cmd)
    {
        var index = callbackDataList.FindIndex(pending => pending.respCMD == cmd);
        if (index < 0) return null;
        var data = callbackDataList[index];
        callbackDataList.RemoveAt(index);
        return data;
    }

    // An answer that was lost holds nobody up for ever: the line goes on without it.
    private static void GiveUpLost(float deltaTime)
    {
        foreach (var pending in callbackDataList)
            pending.waited += deltaTime;
        // The oldest stands first, and a callback may send, or end the line.
        while (callbackDataList is [{ waited: >= LongestWait } lost, ..])
        {
            callbackDataList.RemoveAt(0);
            givenUp.Add(lost.sequenceNumber);
            logger.E($"{lost.reqCMD}: no answer");
            Deliver(lost);
        }
    }

    /// <summary>Tells the caller of a request that no answer will come.</summary>
    private static void Deliver(NetworkGameData unanswered)
    {
        unanswered.responseCode = NotAnswered;
        try
        {
            OnAfterReceived.Raise(unanswered.reqCMD, unanswered.respCMD, unanswered.sequenceNumber);
            unanswered.callback?.Invoke(unanswered);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    private static void ReportError(NetworkMessageData frame)
    {
        var text = $"错误 respCMD: {frame.cmd} code：{frame.responseCode} {(ErrorCode)frame.responseCode}";
        logger.E(text);
        if (!BuildConfig.IsDevelop) return;
        ConfirmUI.Ask("网络交互错误", text, null, ConfirmUI.ButtonLayout.OnlyConfirm);
    }
}
