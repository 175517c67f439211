/*
 * Presents the lines from LineReader on one canvas, in one of two ways that Lines.Folder decides.
 * Without a folder, WhenCreated opens the first line and EachFrame opens another at each click.
 * With a folder, the Save routine opens each line, writes it again in each language, captures the
 * tile and finally quits the program. Both ways go through Open, which clears the previous line
 * and places the tile, and then Write, which fills in the text and can be repeated without opening
 * the line again.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Shows the lines one after another: at a click, or by itself while it saves them as contact sheets.</summary>
internal sealed class LinePages : Behaviour
{
    /// <summary>
    /// A full sheet holds 2 * 8 = 16 lines, and the last one holds what is left.
    /// </summary>
    private const int COLUMNS = 2, ROWS = 8;

    /// <summary>What a tile shows of the canvas.</summary>
    private const float WIDTH = 1000, HEIGHT = 300;

    /// <summary>Seconds until speakers and panels have come to rest.</summary>
    private const float SETTLING = .6f;

    /// <summary>
    /// Read once, when the behaviour is constructed, so the list is ready before WhenCreated takes
    /// its first line.
    /// </summary>
    private readonly List<Line> m_Lines = LineReader.Read();
    private RectTransform m_Canvas = null!;
    private RectTransform m_Tile = null!;
    private Text m_Key = null!;
    private SceneObject? m_Card;
    /// <summary>
    /// Index of the next line to open by hand. It keeps growing, and EachFrame wraps it with the
    /// remainder: of three lines, the clicks after the first line open 1, 2, 0, 1.
    /// </summary>
    private int m_Next;

    /// <summary>
    /// Builds the tile and its key plate before any line opens, because Open uses both. The list
    /// must not be empty when paging by hand.
    /// </summary>
    protected override void WhenCreated()
    {
        m_Canvas = Kit.AddCanvas("Lines");
        m_Canvas.Object.Add<SortCanvas>().Depth = ScreenDepth.Tutorial;
        m_Tile = Kit.Place(m_Canvas, "Tile", Align.Lower, 0, 0, WIDTH, HEIGHT);
        RectTransform plate = Kit.Place(m_Tile, "Plate", Align.Upper, 0, 0, 460, 24);
        plate.Object.Add<Image>().Color = new Color(0, 0, 0, .6f);
        m_Key = Kit.Write(Kit.Over(plate, "Key"), "", "Body", 15, Color.White, Align.Center);
        if (Lines.Folder is { } folder)
            Run(Save(folder));
        else
            Open(m_Lines[m_Next++]);
    }

    /// <summary>
    /// Ignores clicks while saving, since a click would replace the line that is about to be
    /// captured.
    /// </summary>
    protected override void EachFrame()
    {
        if (Lines.Folder == null && Pointer.Down)
            Open(m_Lines[m_Next++ % m_Lines.Count]);
    }

    /// <summary>
    /// Clears whatever the previous line left, be it a card, a tip or a conversation, because the
    /// next line may be of another kind and would not replace it.
    /// </summary>
    private void Open(Line line)
    {
        m_Key.Value = line.Key;
        // Moves the captured area to the part of the canvas where this kind of line appears, such
        // as 210 units up for a tip.
        m_Tile.AnchoredPosition = new Vector2(0, line.Bottom);
        World.Destroy(m_Card);
        TutorialTips.Get()!.CloseToolTip();
        if (line is Line.Spoken spoken)
            TutorialHUD.Get()!.SetUpConvo(spoken.Data, static () => { });
        else
            TutorialHUD.Get()!.Stop();
        if (line is Line.Tip tip)
            TutorialTips.Get()!.Open(tip.Data, () => m_Tile.ScreenRect.Center);
        // Also needed on first opening: for a card, nothing before this call has shown anything.
        Write(line);
    }

    /// <summary>Writes an open line again, in the current language.</summary>
    private void Write(Line line)
    {
        switch (line)
        {
            case Line.Spoken { Data: var data }:
                World.First<StoryDialogueBox>()!.SetDialogueBox(data);
                break;
            case Line.Tip { Data: var tip }:
                TutorialTips.Get()!.OpenToolTip(TutorialTips.Get()!.CreateToolTipData(tip));
                TutorialTips.Get()!.ToolTip.SetPivotToArea(TutorialTips.Area.Center);
                break;
            case Line.Card { Chunk: var chunk }:
                ShowCard(chunk);
                break;
        }
    }

    /// <summary>A title card asks the tutorial for its chunk, and developer scenes have no tutorial.</summary>
    private void ShowCard(TutorialChunkGameState chunk)
    {
        // Write runs once per language without Open in between, so the card in the previous
        // language has to go here too.
        World.Destroy(m_Card);
        var tutorial = TutorialManager.Create();
        tutorial.Repeat(chunk);
        m_Card = World.Copy(Resources.Load<Template>($"LoadingScreen/{chunk.LoadingScreenBackground}TutorialLoadingScreen")!, m_Canvas);
        m_Card.Transform.SiblingIndex = 0;
        // The tutorial is needed only while the card is copied. It goes at once, so the scene is
        // again without one when the next line opens.
        World.DestroyNow(tutorial.Object);
    }

    /// <summary>
    /// Opens and settles each line once, then only rewrites its text for each language, which
    /// spares a SETTLING wait per language.
    /// </summary>
    private IEnumerator Save(string folder)
    {
        // There is no world to see, and drawing it takes most of the time.
        Graphics.Scale = .1f;
        // One sheet per language, all filled side by side, so the same tile shows the same line in
        // each of them.
        Dictionary<string, ContactSheet> sheets = Lines.Languages.ToDictionary(static language => language, static _ => new ContactSheet(COLUMNS));
        foreach ((int index, Line[] page) in m_Lines.Chunk(COLUMNS * ROWS).Index())
        {
            foreach (Line line in page)
            {
                Open(line);
                yield return Wait.Seconds(SETTLING);
                foreach ((string language, ContactSheet sheet) in sheets)
                {
                    LocUtil.SetLanguage(language);
                    Write(line);
                    Display.Capture(sheet, m_Tile.ScreenRect);
                    // Gives the rewritten text a frame before the audit looks at the layout.
                    yield return null;
                    foreach (string fault in LayoutAudit.FindFaults())
                        Log.Error($"{line.Key} ({language}): {fault}");
                }
            }

            foreach ((string language, ContactSheet sheet) in sheets)
            {
                // Pages count from 1 and are padded to three digits, so the first is "001.png" in
                // the folder of its language.
                string name = $"{index + 1:000}.png", place = Directory.CreateDirectory(Path.Combine(folder, language)).FullName;
                sheet.Save(Path.Combine(place, name));
                File.AppendAllLines(Path.Combine(place, "keys.txt"), page.Select(line => $"{name} {line.Key}"));
            }
        }

        Host.Quit();
    }
}
