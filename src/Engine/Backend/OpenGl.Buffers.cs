namespace Ironvale.Engine;

/// <summary>Windows exports newer functions only through the driver.</summary>
internal static unsafe partial class OpenGl
{
    private const int COPY_SOURCE = 0x8F36, COPY_TARGET = 0x8F37;

    /// <summary>Copies the beginning of a buffer to another one without reading it back.</summary>
    public static void CopyBuffer(uint from, uint to, int bytes)
    {
        var bind = (delegate* unmanaged<int, uint, void>)Find("glBindBuffer");
        var copy = (delegate* unmanaged<int, int, nint, nint, nint, void>)Find("glCopyBufferSubData");
        bind(COPY_SOURCE, from);
        bind(COPY_TARGET, to);
        copy(COPY_SOURCE, COPY_TARGET, 0, 0, bytes);
    }
}
