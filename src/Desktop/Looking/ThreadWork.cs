using System.Buffers.Text;
using Microsoft.Win32.SafeHandles;

namespace Zelk.Desktop.Looking;

/// <summary>How long the thread that made this was really at work, however busy the computer is. Only Linux tells.</summary>
internal sealed class ThreadWork
{
    private const string Place = "/proc/thread-self/schedstat";

    private readonly SafeFileHandle? file = File.Exists(Place) ? File.OpenHandle(Place) : null;

    /// <summary>In milliseconds; not a number where nobody tells.</summary>
    public double Milliseconds
    {
        get
        {
            if (file == null) return double.NaN;
            Span<byte> text = stackalloc byte[64];
            var length = RandomAccess.Read(file, text, 0);
            return Utf8Parser.TryParse(text[..length], out long nanoseconds, out _) ? nanoseconds / 1e6 : double.NaN;
        }
    }
}
