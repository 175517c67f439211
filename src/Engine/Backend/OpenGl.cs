/*
 * Binds OpenGL functions directly, next to what Raylib wraps. The imports share one library name,
 * which the resolver registered by the static constructor maps to the real library of each system;
 * Find looks up functions by name at run time instead. The calls act on the context that is
 * current on the calling thread and on whatever is bound there, so textures, index buffers and
 * framebuffers must be bound first.
 */
using System.Reflection;
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>The few OpenGL calls that Raylib does not expose. All are available on every system.</summary>
internal static partial class OpenGl
{
    public const int TEXTURE_2D = 0x0DE1;
    public const int POLYGON_OFFSET_FILL = 0x8037;
    public const int TEXTURE_MAG_FILTER = 0x2800;
    public const int TEXTURE_MIN_FILTER = 0x2801;
    public const int TEXTURE_WRAP_S = 0x2802;
    public const int TEXTURE_WRAP_T = 0x2803;
    public const int TEXTURE_COMPARE_MODE = 0x884C;
    public const int TEXTURE_COMPARE_FUNCTION = 0x884D;
    public const int TEXTURE_SWIZZLE_RED = 0x8E42;
    public const int COMPARE_TO_TEXTURE = 0x884E;
    /// <summary>
    /// Fits both as the value of TEXTURE_COMPARE_FUNCTION and as the argument of SetDepthTest.
    /// </summary>
    public const int LESS_OR_EQUAL = 0x0203;
    public const int RED = 0x1903;
    public const int ONE = 1;
    public const int NEAREST = 0x2600;
    public const int LINEAR = 0x2601;
    /// <summary>
    /// Only valid for TEXTURE_MIN_FILTER; the texture also needs its mipmap levels, or it counts as
    /// incomplete.
    /// </summary>
    public const int LINEAR_MIPMAP_LINEAR = 0x2703;
    public const int REPEAT = 0x2901;
    public const int CLAMP_TO_EDGE = 0x812F;

    private const int NONE = 0;
    private const int TRIANGLES = 4;
    private const int UNSIGNED_SHORT = 0x1403;
    private const int UNSIGNED_INT = 0x1405;
    private const int DEPTH = 0x1902;
    private const int DEPTH_16 = 0x81A5;
    private const int RENDERER = 0x1F01;
    private const int VERSION = 0x1F02;
    private const int COLOR_BUFFER = 0x4000;
    private const int DEPTH_BUFFER = 0x0100;

    private const string LIBRARY = "opengl";

    /// <summary>
    /// Runs before the first call of a method in this class, so the imports find their library.
    /// .NET accepts one resolver per assembly; registering a second one throws.
    /// </summary>
    static OpenGl() => NativeLibrary.SetDllImportResolver(Assembly.GetExecutingAssembly(), Resolve);

    private static nint Resolve(string name, Assembly assembly, DllImportSearchPath? path)
    {
        // The resolver is also asked for the assembly's other imports, such as user32 or libc; 0
        // sends those to the normal search.
        if (name != LIBRARY)
            return 0;
        return NativeLibrary.Load(
            OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
            : "libGL.so.1");
    }

    [LibraryImport(LIBRARY, EntryPoint = "glTexParameteri")]
    public static partial void SetTexture(int target, int name, int value);

    /// <summary>
    /// With 0 for the pixels, storage is allocated but its content is undefined; format and type
    /// must still suit the stored format.
    /// </summary>
    [LibraryImport(LIBRARY, EntryPoint = "glTexImage2D")]
    private static partial void SetImage(int target, int level, int stored, int width, int height, int border, int format, int type, nint pixels);

    [LibraryImport(LIBRARY, EntryPoint = "glPolygonOffset")]
    public static partial void SetPolygonOffset(float factor, float units);

    [LibraryImport(LIBRARY, EntryPoint = "glEnable")]
    public static partial void Enable(int what);

    [LibraryImport(LIBRARY, EntryPoint = "glDisable")]
    public static partial void Disable(int what);

    [LibraryImport(LIBRARY, EntryPoint = "glDepthFunc")]
    public static partial void SetDepthTest(int comparison);

    /// <summary>
    /// The offset counts bytes into the bound index buffer, the count indices: DrawTriangles(6, 3)
    /// passes 24 and draws one triangle.
    /// </summary>
    [LibraryImport(LIBRARY, EntryPoint = "glDrawElements")]
    private static partial void DrawElements(int kind, int count, int indexType, nint offset);

    /// <summary>
    /// Returns the bare pointer because the driver owns the text; with a string as return type, the
    /// marshaller would try to free it.
    /// </summary>
    [LibraryImport(LIBRARY, EntryPoint = "glGetString")]
    private static partial nint GetString(int name);

    [LibraryImport(LIBRARY, EntryPoint = "glClearColor")]
    private static partial void SetClearColor(float red, float green, float blue, float alpha);

    [LibraryImport(LIBRARY, EntryPoint = "glClear")]
    private static partial void Clear(int buffers);

    [LibraryImport(LIBRARY, EntryPoint = "glDrawBuffer")]
    private static partial void SetDrawBuffer(int buffer);

    [LibraryImport(LIBRARY, EntryPoint = "glReadBuffer")]
    private static partial void SetReadBuffer(int buffer);

    /// <summary>Lets the driver begin with what has been submitted.</summary>
    [LibraryImport(LIBRARY, EntryPoint = "glFlush")]
    public static partial void Flush();

    /// <summary>Returns a function that not every system's library exports; 0 if the driver lacks it.</summary>
    public static nint Find(string name)
    {
        // Needs a current context, and gives 0 for functions of OpenGL 1.1, which opengl32.dll
        // exports itself.
        if (OperatingSystem.IsWindows())
            return FindOnWindows(name);
        if (!OperatingSystem.IsMacOS())
            return FindOnX11(name);
        return NativeLibrary.TryGetExport(Resolve(LIBRARY, Assembly.GetExecutingAssembly(), null), name, out nint function) ? function : 0;
    }

    /// <summary>The name of the GPU.</summary>
    public static string RendererName => Marshal.PtrToStringUTF8(GetString(RENDERER)) ?? "";

    /// <summary>Draws from the bound buffers with 32-bit indices.</summary>
    public static void DrawTriangles(int from, int count) => DrawElements(TRIANGLES, count, UNSIGNED_INT, from * sizeof(int));

    /// <summary>The driver's version string.</summary>
    public static string VersionText => Marshal.PtrToStringUTF8(GetString(VERSION)) ?? "";

    /// <summary>Gives the bound texture 16 bits of depth, half of what it would take otherwise.</summary>
    public static void UseSmallDepth(int width, int height) =>
        SetImage(TEXTURE_2D, 0, DEPTH_16, width, height, 0, DEPTH, UNSIGNED_SHORT, 0);

    /// <summary>The bound framebuffer has no color texture.</summary>
    public static void DisableColor()
    {
        // OpenGL keeps both settings in the bound framebuffer, so they last until changed there
        // and leave other framebuffers alone.
        SetDrawBuffer(NONE);
        SetReadBuffer(NONE);
    }

    public static void Clear(Color? color, bool depth)
    {
        if (color is { } c)
            SetClearColor(c.R, c.G, c.B, c.A);
        // Without a color, the color buffer stays as it is: depth alone gives 0x0100, both give
        // 0x4100, and neither gives 0, which clears nothing.
        Clear((color != null ? COLOR_BUFFER : 0) | (depth ? DEPTH_BUFFER : 0));
    }
}
