namespace Quorvane.Ui;

/// <summary>A popup that can show one kind of item read-only.</summary>
public interface IItemPopup<T> where T : ItemBase
{
    void SetDataReadOnly(T item);
}
