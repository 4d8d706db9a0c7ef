using System.Buffers.Binary;

namespace Zelk.Protocol;

/// <summary>The 16 bytes before every body: four big-endian numbers.</summary>
/// <param name="TotalLength">Length of the whole frame in bytes, this header included.</param>
/// <param name="ResponseCode">The result of a request; 0 is success.</param>
public readonly record struct NetworkMessageHeader(int TotalLength, int CMD, int SequenceNumber, int ResponseCode)
{
    public const int HEADER_LENGTH = 16;

    public int BodyLength => TotalLength - HEADER_LENGTH;

    public static NetworkMessageHeader Parse(ReadOnlySpan<byte> bytes) => new(
        BinaryPrimitives.ReadInt32BigEndian(bytes),
        BinaryPrimitives.ReadInt32BigEndian(bytes[4..]),
        BinaryPrimitives.ReadInt32BigEndian(bytes[8..]),
        BinaryPrimitives.ReadInt32BigEndian(bytes[12..]));

    public void WriteTo(Span<byte> bytes)
    {
        BinaryPrimitives.WriteInt32BigEndian(bytes, TotalLength);
        BinaryPrimitives.WriteInt32BigEndian(bytes[4..], CMD);
        BinaryPrimitives.WriteInt32BigEndian(bytes[8..], SequenceNumber);
        BinaryPrimitives.WriteInt32BigEndian(bytes[12..], ResponseCode);
    }
}
