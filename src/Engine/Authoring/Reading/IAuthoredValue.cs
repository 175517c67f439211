namespace Ironvale.Engine;

/// <summary>A class with a custom representation in content files, such as a number or a list instead of a record.</summary>
public interface IAuthoredValue
{
    void Read(ContentNode value);
}
