/*
 * Fills a copy of the card frame template with an entry and reports clicks on it. The caller gets
 * the frame's transform back with the click, so that it can put its selection mark over that
 * frame. Portrait and rarity marks have their own methods, as both depend on what the entry
 * provides.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Draws an entry as a card with its name at the bottom.</summary>
internal static class EntryFrame
{
    public static void Add(Transform grid, Entry entry, Action<Transform> chosen)
    {
        SceneObject frame = World.Copy(Resources.Load<Template>("Kit/CardFrame")!, grid);
        frame.Get<Image>()!.Sprite = Sprites.Find("Card_" + (entry.Rarity ?? Rarity.Common));
        frame.Get<Button>()!.Clicked.Add(() => chosen(frame.Transform));
        ShowPortrait((RectTransform)frame.Transform.FindDeep("Portrait")!, entry);
        ShowMarks(frame.Transform.FindDeep("Marks")!, entry.Rarity);

        Transform points = frame.Transform.FindDeep("Points")!;
        points.Object.Active = entry.Points.Length > 0;
        points.Get<Image>()!.Sprite = Sprites.Find(entry.Plate);
        points.FindDeep("Number")!.Get<Text>()!.Value = entry.Points;

        frame.Transform.FindDeep("Duplicates")!.Object.Active = false;
        // The template's level label is reused for the name, since entries have no level.
        var foot = (RectTransform)frame.Transform.FindDeep("Level")!;
        foot.SizeDelta = new Vector2(104, 30);
        Text name = foot.Get<Text>()!;
        name.Value = entry.Name;
        name.Style = "Strong";
        name.Size = 13;
        name.Align = Align.Center;
        name.Fit = true;
    }

    /// <summary>Portraits are aligned to the top; other sprites are centred.</summary>
    private static void ShowPortrait(RectTransform place, Entry entry)
    {
        const float WINDOW = 132, ICON = 72, PICTURE = 96;
        Image image = place.Object.Get<Image>()!;
        image.Sprite = Resources.Find<Sprite>(entry.Picture);
        // Must be noted before the fallback is assigned, as the sprite alone no longer tells which
        // was used.
        bool isDrawn = image.Sprite != null;
        image.Sprite ??= Sprites.Find(entry.Icon);
        // An icon gets a width of 72, a picture at least as wide as tall 96. Pictures taller than
        // wide keep the template's size.
        if (!isDrawn || image.Sprite!.Size.X >= image.Sprite.Size.Y)
            place.SizeDelta = new Vector2(isDrawn ? PICTURE : ICON, WINDOW);
    }

    private static void ShowMarks(Transform row, Rarity? rarity)
    {
        row.Object.Active = rarity != null;
        SceneObject first = row.Child(0).Object;
        first.Get<Image>()!.Sprite = Sprites.Find("Mark_" + rarity);
        // The first mark is already there, so a rarity with the number 2 ends up with three. For
        // null the comparison is false and nothing is copied. Copies take the sprite set just
        // above.
        for (int i = 0; i < (int?)rarity; i++)
            World.Copy(first, row);
    }
}
