using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>Parts of several frames side by side, in rows from the upper left.</summary>
public sealed class ContactSheet(int columns)
{
    private const int GAP = 4;

    private readonly List<Raylib_cs.Image> m_Tiles = [];

    /// <summary>Writes a PNG file and empties the sheet. All tiles get the size of the first.</summary>
    public void Save(string file)
    {
        if (m_Tiles.Count == 0)
            return;
        int width = m_Tiles[0].Width, height = m_Tiles[0].Height, rows = (m_Tiles.Count + columns - 1) / columns;
        Raylib_cs.Image sheet = Raylib.GenImageColor((columns * (width + GAP)) - GAP, (rows * (height + GAP)) - GAP, Raylib_cs.Color.Black);
        foreach ((int index, Raylib_cs.Image tile) in m_Tiles.Index())
        {
            var place = new Rectangle(index % columns * (width + GAP), index / columns * (height + GAP), width, height);
            Raylib.ImageDraw(ref sheet, tile, new Rectangle(0, 0, width, height), place, Raylib_cs.Color.White);
            Raylib.UnloadImage(tile);
        }

        m_Tiles.Clear();
        Raylib.ExportImage(sheet, file);
        Raylib.UnloadImage(sheet);
    }

    /// <param name="part">In pixels from the lower left corner of the window.</param>
    internal void Add(Rect part)
    {
        Raylib_cs.Image frame = Window.Read();
        Raylib.ImageCrop(ref frame, new Rectangle(part.X, frame.Height - part.Y - part.Height, part.Width, part.Height));
        m_Tiles.Add(frame);
    }
}
