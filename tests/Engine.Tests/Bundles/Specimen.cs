/*
 * Gives the bundle tests a component to fill from JSON, copy and compare, with methods and nested
 * types that content can name.
 */
namespace Ironvale.Engine.Tests;

/// <summary>Has a field of every type that content can set.</summary>
internal sealed class Specimen : Behaviour
{
    [Flags]
    public enum Marks
    {
        None = 0,
        Red = 1,
        Blue = 2,
    }

    public int Whole;
    public float Share;
    public string Text = "";
    public Marks Flags;
    public Vector3 Place;
    public Color Tint;
    public Curve? Way;
    public float[] Numbers = [];
    public List<Part> Parts = [];
    public Dictionary<string, int> Counts = [];
    public SceneObject? Child;
    public Specimen? Other;
    public Template? Model;
    public SpecimenAsset? Asset;
    public UiEvent Clicked = new();
    /// <summary>
    /// Not taken over by a copy, which starts again at 7.
    /// </summary>
    [RunTime]
    public int Measured = 7;

    /// <summary>
    /// Lets content set this private field, under its name m_Hidden.
    /// </summary>
    [Authored]
    private int m_Hidden;

    public int Hidden => m_Hidden;

    public int Pressed { get; private set; }

    /// <summary>
    /// Called by name through Clicked; the sum shows which copy was reached and with what amount.
    /// </summary>
    public void Press(int amount) => Pressed += amount;

    /// <summary>
    /// Abstract, so content names a concrete class, such as Specimen.Wheel.
    /// </summary>
    public abstract class Part
    {
        public int Size;
    }

    public sealed class Wheel : Part
    {
        public bool Spinning;
    }
}
