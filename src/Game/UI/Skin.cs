namespace Ironvale.Game.UI;

/// <summary>Dresses the whole interface for one side: sprites, type and the colours of texts.</summary>
public static class Skin
{
    private const float NARROW = .84f, SLANT = 8;

    private static readonly string[] s_Sheets = ["Interface/Skins", "Interface/Icons"];

    static Skin() => Host.OnReset(static () =>
    {
        Changed = null;
        Inks = SkinInks.Ironvale;
    });

    /// <summary>Raised when another side's skin has been put on.</summary>
    public static event Action? Changed;

    /// <summary>Colours of texts on the present skin.</summary>
    public static SkinInks Inks { get; private set; } = SkinInks.Ironvale;

    /// <summary>Reads the drawn sprites beside whatever else has to be done first.</summary>
    public static void Prepare()
    {
        foreach (string sheet in s_Sheets)
            Resources.Prepare(sheet);
    }

    /// <summary>Makes the drawn sprites known. They ship with the program.</summary>
    public static void Load()
    {
        foreach (string sheet in s_Sheets)
            Resources.Load<SpriteSheet>(sheet);
    }

    public static void Use(Faction side)
    {
        bool isSkarn = side == Faction.Skarn;
        Inks = isSkarn ? SkinInks.Skarn : SkinInks.Ironvale;
        Sprites.Skin = isSkarn ? nameof(Faction.Skarn) : nameof(Faction.Brask);
        var headline = new TypeStyle { Weight = FontWeight.Bold, Squeeze = NARROW, Slant = isSkarn ? 0 : SLANT, Capitals = true, Line = 1.15f };
        TypeStyles.Define("Display", headline);
        TypeStyles.Define("Title", headline);
        TypeStyles.Define("Heading", headline);
        TypeStyles.Define("Button", headline);
        var number = new TypeStyle { Weight = FontWeight.Bold, Squeeze = NARROW };
        TypeStyles.Define("Number", number);
        TypeStyles.Define("Counter", number with { EvenDigits = true });
        TypeStyles.Define("Body", new TypeStyle { Weight = FontWeight.Medium, Line = 1.35f });
        TypeStyles.Define("Strong", new TypeStyle { Weight = FontWeight.SemiBold, Line = 1.3f });
        Changed?.Invoke();
    }
}
