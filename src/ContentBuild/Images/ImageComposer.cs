using System.Collections.Concurrent;
using SkiaSharp;

namespace Ironvale.ContentBuild.Images;

/// <summary>Composes icons onto a frame.</summary>
internal sealed class ImageComposer(string folder)
{
    private const float SCALE = 2;

    /// <summary>Increment when the same recipe produces a different image.</summary>
    private const int VERSION = 1;

    /// <summary>The height of a single icon as a fraction of the frame's; several icons are smaller.</summary>
    private const float ALONE = .6f, PLAIN = .96f, TICK = .36f;

    private const string PLAIN_FRAME = "plain", TICK_ICON = "Icon_Accept", DONE_FRAME = "medal_done";

    private readonly ConcurrentDictionary<string, string> m_Drawings = [];

    /// <summary>Returns a hash of the recipe and the drawings it uses.</summary>
    public string VersionOf(string recipe, bool done)
    {
        string[] words = recipe.Split(' ');
        IEnumerable<string> drawings =
        [
            PathOf("frames", done ? DONE_FRAME : words[0]),
            .. words[1..].Append(done ? TICK_ICON : "").Where(word => word.Length > 0 && !int.TryParse(word, out _)).Select(icon => PathOf("icons", icon)),
        ];
        return string.Join('\n', drawings.Select(Read).Prepend($"{VERSION} {recipe} {done}"));
    }

    /// <param name="recipe">The frame, then icons, each with an optional count for a pile.</param>
    /// <param name="done">Draws the "completed" variant, with a tick.</param>
    /// <returns>A PNG file.</returns>
    public byte[] Compose(string recipe, bool done)
    {
        string[] words = recipe.Split(' ');
        string frame = PathOf("frames", done ? DONE_FRAME : words[0]);
        using SKBitmap image = SvgPainter.Paint(frame, Find(frame), SCALE);
        using var canvas = new SKCanvas(image);
        List<(string Icon, int Count)> icons = [];
        foreach (string word in words[1..])
        {
            if (int.TryParse(word, out int count))
                icons[^1] = (icons[^1].Icon, count);
            else
                icons.Add((word, 1));
        }

        float share = words[0] == PLAIN_FRAME ? PLAIN : ALONE, size = image.Height * share;
        for (int i = 0; i < icons.Count; i++)
            Pile(canvas, icons[i].Icon, icons[i].Count, image.Width * (i + 1f) / (icons.Count + 1), image.Height * .49f, size);
        if (done)
            Draw(canvas, TICK_ICON, image.Width * .8f, image.Height * .8f, image.Height * TICK);
        using SKData data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Draws rows that get shorter towards the top, the nearest last.</summary>
    private void Pile(SKCanvas canvas, string icon, int count, float x, float y, float size)
    {
        int rows = 1;
        while (rows * (rows + 1) / 2 < count)
            rows++;
        float part = rows == 1 ? size : size * 1.35f / (rows + .4f), step = part * .62f;
        for (int row = 0; row < rows; row++)
        {
            for (int i = 0; i <= row; i++)
                Draw(canvas, icon, x + (i - row / 2f) * part * .82f, y + (row - (rows - 1) / 2f) * step, part);
        }
    }

    private void Draw(SKCanvas canvas, string icon, float x, float y, float size)
    {
        string path = PathOf("icons", icon);
        using SKBitmap bitmap = SvgPainter.PaintIcon(path, Find(path), (int)size);
        using SKImage image = SKImage.FromBitmap(bitmap);
        canvas.DrawImage(image, x - image.Width / 2f, y - image.Height / 2f, new SKSamplingOptions());
    }

    private string PathOf(string kind, string name) => Path.Combine(folder, kind, name + ".svg");

    private string Find(string path)
    {
        string drawing = Read(path), place = Path.GetRelativePath(folder, Path.GetDirectoryName(path)!);
        return drawing.Length > 0
            ? drawing
            : throw new ContentException(
                ComposedFile.SOURCE, 0, $"There is no drawing \"{Path.GetFileNameWithoutExtension(path)}\" in {UiSpriteSource.FOLDER}/{place}");
    }

    private string Read(string path) => m_Drawings.GetOrAdd(path, static path => File.Exists(path) ? File.ReadAllText(path) : "");
}
