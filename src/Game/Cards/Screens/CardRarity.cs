namespace Ironvale.Game;

/// <summary>Shows a rarity on a card: by the colour of its frame, and by one to four marks.</summary>
public sealed class CardRarity : Behaviour
{
    [Authored] public Image? Frame { get; private set; }

    /// <summary>The kind of frame, which has a sprite for each rarity.</summary>
    [Authored] public string Kind { get; private set; } = "Card";
    [Authored] public Image[] Marks { get; private set; } = [];

    public void Show(Rarity rarity)
    {
        Frame!.Sprite = Sprites.Find($"{Kind}_{rarity}");
        for (int i = 0; i < Marks.Length; i++)
        {
            Marks[i].Sprite = Sprites.Find($"Mark_{rarity}");
            Marks[i].Object.Active = i <= (int)rarity;
        }
    }
}
